#pragma once

#include "game/shell/popups/GamePopup.h"

class Image;
class Text;
enum class Match3BoosterType;

// Gives a free pack of the booster that is its first parameter, however it is closed.
class BoosterClaimMainPopup final : public GamePopup {
 public:
  static void Describe(Description<BoosterClaimMainPopup>& type);

  void OnPopupOpen() override;
  void OnClose() override;

 private:
  Ref<Text> titleText;
  Ref<Text> infoText;
  Ref<Text> amountText;
  Ref<Image> m_boosterImage;
  Match3BoosterType boosterType{};
  int buyAmount = 0;
  // Home has given it before this opened.
  bool isPaid = false;
};
