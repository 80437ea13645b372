#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// Says that a feature needs the network. In a level it is drawn above the board's whole interface.
class NoInternetPopUp final : public GamePopup {
 public:
  static void Describe(Description<NoInternetPopUp>& type);

  void OnStart() override;
  void CloseClicked();

 private:
  Ref<Button> m_closeButton;
  Ref<Button> m_okButton;
};
