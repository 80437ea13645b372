/*
 * Offers two ways out of the clock warning: the close button just closes the popup, and the OK
 * button leads to the system's settings. OnOkClicked picks the page by platform.
 */
#include "game/shell/screens/messages/TimeChangedPopUp.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "engine/ui/Button.h"

REGISTER(TimeChangedPopUp);

namespace {

constexpr char kAndroidDatePage[] = "android.settings.DATE_SETTINGS";
constexpr char kIOSAppPage[] = "app-settings:";

}  // namespace

void TimeChangedPopUp::Describe(Description<TimeChangedPopUp>& type) {
  type.Base<GamePopup>()
      .Field("m_closeButton", &TimeChangedPopUp::m_closeButton)
      .Field("m_okButton", &TimeChangedPopUp::m_okButton);
}

void TimeChangedPopUp::OnStart() {
  m_closeButton->OnClick.Add(this, &TimeChangedPopUp::CloseClicked);
  m_okButton->OnClick.Add(this, &TimeChangedPopUp::OnOkClicked);
}

void TimeChangedPopUp::CloseClicked() { Close(); }

void TimeChangedPopUp::OnOkClicked() {
  // Returns before Close, so on Android the popup stays open. On other platforms it closes right
  // after the request for the settings.
  if (Device::Current().platform == Platform::Android) return OpenAndroidSetting();
  OpenIOSSetting();
  Close();
}

void TimeChangedPopUp::OpenIOSSetting() { System::Current().OpenSettings(kIOSAppPage); }

void TimeChangedPopUp::OpenAndroidSetting() {
  // If the page can't be opened, the failure is only logged, and the player can press either
  // button again.
  if (System::Current().OpenSettings(kAndroidDatePage)) return;
  Log::Error("TimeChange Popup OpenAndroidSetting : Exception : no page ", kAndroidDatePage);
}
