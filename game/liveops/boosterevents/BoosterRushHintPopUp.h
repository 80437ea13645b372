#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Explains the rules of the booster rush.
class BoosterRushHintPopUp final : public GamePopup {
 public:
  static void Describe(Description<BoosterRushHintPopUp>& type);

  void OnPopupOpen() override;
  void OnCloseClicked() { Close(); }

 private:
  Ref<Image> m_filler;
  Ref<Text> m_amount;
};
