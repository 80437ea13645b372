#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// Says that the device's clock differs from the server's.
class TimeChangedPopUp final : public GamePopup {
 public:
  static void Describe(Description<TimeChangedPopUp>& type);

  void OnStart() override;
  void CloseClicked();
  // Opens the system's settings. On Android this popup stays open until TimeCheck finds that the clock is right.
  void OnOkClicked();
  void OpenIOSSetting();
  void OpenAndroidSetting();

 private:
  Ref<Button> m_closeButton;
  Ref<Button> m_okButton;
};
