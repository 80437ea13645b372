/*
 * Asks for the device's notification permission and pays a reward for it once. TurnOnClick starts
 * a download of the one-time grants and then the permission request. OnFocus notices the answer
 * and, after a short delay, RewardGranted switches the reminders on and waits for the download
 * before Grant pays. isClick records that the request came from this window, isGranting keeps a
 * second payout from starting while one is under way, and the stored reward key decides whether
 * there is anything left to pay.
 */
#include "game/shell/screens/reminders/NotificationAllowPopup.h"

#include "engine/device/Permissions.h"
#include "engine/device/System.h"
#include "engine/json/Format.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AccountPort.h"
#include "game/ports/RewardPort.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"

REGISTER(NotificationAllowPopup);

namespace {

constexpr char kRewardKey[] = "GetNotificationRewardKey";
constexpr char kAppDetailsPage[] = "android.settings.APPLICATION_DETAILS_SETTINGS";
constexpr char kAllNotificationsPage[] = "android.settings.ALL_APPS_NOTIFICATION_SETTINGS";
constexpr int kLevelsUntilNextRequest = 20;
constexpr float kGrantDelay = 0.2f;

bool IsAndroid() { return Device::Current().platform == Platform::Android; }

}  // namespace

void NotificationAllowPopup::Describe(Description<NotificationAllowPopup>& type) {
  type.Base<GamePopup>()
      .Field("textWithReward", &NotificationAllowPopup::textWithReward)
      .Field("m_packData", &NotificationAllowPopup::m_packData)
      .Field("rewardAmountString", &NotificationAllowPopup::rewardAmountString)
      .Field("infoString", &NotificationAllowPopup::infoString)
      .Field("amountText", &NotificationAllowPopup::amountText)
      .Field("infoText", &NotificationAllowPopup::infoText)
      .Call("TurnOnClick", &NotificationAllowPopup::TurnOnClick)
      .Call("ClosePopup", &NotificationAllowPopup::ClosePopup);
}

bool NotificationAllowPopup::IsRewardGranted() { return SPrefs::HasKey(kRewardKey); }

void NotificationAllowPopup::OnStart() {
  // An empty pack shows an amount of 0. With several items only the first one's amount is shown,
  // while Grant pays the whole pack.
  amountText->SetTerm(rewardAmountString, m_packData.empty() ? 0 : m_packData.front().amount);
  infoText->SetTerm(infoString);
  ShowWhetherItPays();
  // A sync can bring in the reward key while the popup is open. The promise of a reward must then
  // disappear.
  GameDelegates::OnDataSync.Add(this, &NotificationAllowPopup::ShowWhetherItPays);
  // Counted from the level at which the popup starts, whatever the player answers: at level 30 it
  // stores 50.
  SPrefs::SetInt(DBKeys::NotificationAllowedLevel, SPrefs::GetInt(DBKeys::Level) + kLevelsUntilNextRequest);
}

void NotificationAllowPopup::ShowWhetherItPays() { textWithReward->SetActive(!IsRewardGranted()); }

void NotificationAllowPopup::OnFocus(bool /*focused*/) {
  // Drops the remembered answer, so that the check below asks the device again.
  isChecked = false;
  // The exchange must come last, so that isGranting is set only if all other conditions hold. One
  // answer can arrive twice, from the engine's focus event and from the callback in TurnOnClick.
  // The second call finds isGranting true and stops here.
  if (!isClick || !CheckNotificationAllowed() || IsClosing() || std::exchange(isGranting, true)) return;
  DebugClass::DebugMessageWithColor(Format("Allowed Notificaiton,IsRewardGranted?: {0}", IsRewardGranted()), "yellow");
  const Ref<ProcessInputBlocker> loader = ProcessInputBlocker::Instance;
  if (heard.IsPending() && loader) loader->OpenProcessLoader();
  Tween::After(this, kGrantDelay, &NotificationAllowPopup::RewardGranted);
}

void NotificationAllowPopup::OnCloseButtonClick() {
  if (!isGranting) GamePopup::OnCloseButtonClick();
}

bool NotificationAllowPopup::CheckNotificationAllowed() {
  // On other platforms Answer keeps its initial value, false.
  if (!isChecked && IsAndroid()) Answer = Permissions::Current().Has(Permission::Notifications);
  isChecked = true;
  return Answer;
}

void NotificationAllowPopup::TurnOnClick() {
  if (!IsAndroid()) return;
  if (!LocalNotificationManager::NeedsPermission()) return OpenAndroidSetting();
  isClick = true;
  // Must be set before the permission is requested. The initial promise is already resolved, so
  // Grant would otherwise run before the game knows whether another device has paid.
  heard = AccountPort::Get().DownloadOneTimeGrants();
  // Some devices keep the game in focus while they ask for the permission. Then the engine doesn't call OnFocus.
  Permissions::Current().Request(Permission::Notifications).Then(this, [this] { OnFocus(true); });
}

void NotificationAllowPopup::OpenAndroidSetting() {
  if (System::Current().OpenSettings(kAppDetailsPage)) return;
  DebugClass::DebugMessageWithColor("OpenAndroidSetting-ACTION_APPLICATION_DETAILS_SETTINGS Error: no such page",
                                    "yellow");
  OpenAndroidSetting2();
}

void NotificationAllowPopup::OpenAndroidSetting2() {
  if (System::Current().OpenSettings(kAllNotificationsPage)) return;
  DebugClass::DebugMessageWithColor("OpenAndroidSetting2 Error: no such page", "yellow");
  Log::Error("ACTION_APPLICATION_DETAILS_SETTINGS_", Device::Current().appVersion, " no page ", kAllNotificationsPage);
}

void NotificationAllowPopup::RewardGranted() {
  // Later focus changes must not start another payout.
  isClick = false;
  // The reminders don't depend on the reward, so they are switched on without waiting for the
  // download.
  if (LocalNotificationManager::Instance) LocalNotificationManager::Instance->OnAllowed();
  heard.Then(this, &NotificationAllowPopup::Grant);
}

// Stores the key in the same frame as the payment. Otherwise the reward could be paid twice, if the game is killed in
// between.
void NotificationAllowPopup::Grant() {
  isGranting = false;
  if (const Ref<ProcessInputBlocker> loader = ProcessInputBlocker::Instance) loader->CloseProcessLoader();
  // The download may have brought the key from another device. The player then keeps the reminders
  // but gets no second reward.
  if (IsRewardGranted()) return ClosePopup();
  SPrefs::SetInt(kRewardKey, 1);
  Payouts::NoteClaimed("Reminders", Payouts::Round::ForGood(), m_packData);
  GameDelegates::RaiseonShopIapRewardAnimationStart();
  RewardPort::Get().MoveItemInScreen(m_packData, {this, &NotificationAllowPopup::ClosePopup}, "", false);
}

void NotificationAllowPopup::ClosePopup() { Close(); }
