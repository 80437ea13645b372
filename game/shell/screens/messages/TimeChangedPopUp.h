#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// The notice that the device's clock disagrees with the server's.
class TimeChangedPopUp final : public GamePopup {
 public:
  static void Describe(Description<TimeChangedPopUp>& type);

  void OnStart() override;
  void CloseClicked();
  // Leads to the system's settings. On Android the popup stays until the clock gate finds the time right.
  void OnOkClicked();
  void OpenIOSSetting();
  void OpenAndroidSetting();

 private:
  Ref<Button> m_closeButton;
  Ref<Button> m_okButton;
};
