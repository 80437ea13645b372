/*
 * Shows the settings from stored state and hands each button press to the service that does the
 * work. OnEnabled subscribes to changes of profile, banner and downloads each time the window
 * appears. Present fills in the rest, called by OnStart the first time and by OnEnabled after
 * that. Presses on switches change the setting first and then redraw the rows from it, so the rows
 * hold no state of their own. Present hides the HUD under a key, and OnClose must release it with
 * the same key.
 */
#include "game/shell/screens/settings/SettingsPopup.h"

#include "engine/device/Purchases.h"
#include "engine/device/System.h"
#include "engine/draw/Sprite.h"
#include "engine/json/Format.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/globals/Links.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/Switches.h"
#include "game/ports/AccountPort.h"
#include "game/ports/AdsPort.h"
#include "game/ports/CommunityPort.h"
#include "game/ports/DeliveryPort.h"
#include "game/ports/HudPort.h"
#include "game/ports/ProfilePort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/localisation/LanguageSelectPopup.h"
#include "game/shell/popups/PopContainer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/OnlineGate.h"
#include "game/shell/screens/StoredProfile.h"
#include "game/shell/screens/rating/RateUs.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"
#include "game/shell/screens/settings/SocialPopup.h"
#include "game/shell/screens/settings/SupportPopup.h"

REGISTER(SettingsPopup);

namespace {

constexpr char kHudKey[] = "SettingsPopup";
constexpr Vec2 kBesideBanner{136, 0};
// Both BannerAdStatus and LanguageBannerAdStatus are compared with this value. Any other status
// counts as no banner.
constexpr int kBannerLoaded = 1;

void ShowSwitch(bool on, GameObject& onButton, GameObject& offButton) {
  onButton.SetActive(on);
  offButton.SetActive(!on);
}

// Returns true if only one scene is loaded. Scenes::All has one more, with the objects that outlive their own scene.
bool IsOneSceneLoaded() { return Scenes::All().size() == 2; }

bool IsLoggedInElseSay() {
  if (AccountPort::Get().IsLoggedIn()) return true;
  // The button for signing in is in this window. The usual toast would send the player to the settings.
  ToastMessageController::Show("settings.signInFirst");
  return false;
}

// A running download is looked for first. If one download runs while others wait, the result is
// DownloadRunning, so NotDownloaded means that some are pending and none is running.
SettingsPopup::Downloadingstate StateOfDownloads() {
  using enum SettingsPopup::Downloadingstate;
  if (DeliveryPort::Get().IsAnyDownloadRunning()) return DownloadRunning;
  return DeliveryPort::Get().IsAnyDownloadPending() ? NotDownloaded : DownlaodedAll;
}

}  // namespace

void SettingsPopup::Describe(Description<SettingsPopup>& type) {
  type.Base<GamePopup>()
      .Field("_mainObject", &SettingsPopup::_mainObject)
      .Field("downloadNeededView", &SettingsPopup::downloadNeededView)
      .Field("downloadedView", &SettingsPopup::downloadedView)
      .Field("downloadAllButton", &SettingsPopup::downloadAllButton)
      .Field("blueButtonSprite", &SettingsPopup::blueButtonSprite)
      .Field("greenButtonSprite", &SettingsPopup::greenButtonSprite)
      .Field("syncButton", &SettingsPopup::syncButton)
      .Field("DeleteDataButton", &SettingsPopup::DeleteDataButton)
      .Field("ProfilePicController", &SettingsPopup::ProfilePicController)
      .Field("ProfileButton", &SettingsPopup::ProfileButton)
      .Field("PlayerName", &SettingsPopup::PlayerName)
      .Field("PlayerID", &SettingsPopup::PlayerID)
      .Field("ProfilePlayerImage", &SettingsPopup::ProfilePlayerImage)
      .Field("ProfileBoarderImage", &SettingsPopup::ProfileBoarderImage)
      .Field("m_buttonRef", &SettingsPopup::m_buttonRef)
      .Field("noAdsProduct", &SettingsPopup::noAdsProduct)
      .Field("TM_DownloadedAlready", &SettingsPopup::TM_DownloadedAlready)
      .Field("TM_DownloadingAlready", &SettingsPopup::TM_DownloadingAlready);
  type.Call("OnSoundButtonClicked", &SettingsPopup::OnSoundButtonClicked)
      .Call("OnMusicButtonClicked", &SettingsPopup::OnMusicButtonClicked)
      .Call("OnNotificationButtonClicked", &SettingsPopup::OnNotificationButtonClicked)
      .Call("Flip", &SettingsPopup::Flip)
      .Call("MultiLanguageButtonClick", &SettingsPopup::MultiLanguageButtonClick)
      .Call("RateUsBtnClicked", &SettingsPopup::RateUsBtnClicked)
      .Call("OnSupportButtonClicked", &SettingsPopup::OnSupportButtonClicked)
      .Call("OnSocialButtonClicked", &SettingsPopup::OnSocialButtonClicked)
      .Call("EditProfilePictureClick", &SettingsPopup::EditProfilePictureClick)
      .Call("OpenMiniLoginPopup", &SettingsPopup::OpenMiniLoginPopup)
      .Call("CopyUserIDToClipboard", &SettingsPopup::CopyUserIDToClipboard)
      .Call("OnDeleteButtonClick", &SettingsPopup::OnDeleteButtonClick)
      .Call("OnSyncButtonClick", &SettingsPopup::OnSyncButtonClick)
      .Call("RestorePurchases", &SettingsPopup::RestorePurchases)
      .Call("DownloadAllButtonClicked", &SettingsPopup::DownloadAllButtonClicked)
      .Call("OpenWhatsApp", &SettingsPopup::OpenWhatsApp)
      .Call("OnTermsAndServicesClick", &SettingsPopup::OnTermsAndServicesClick)
      .Call("OnPrivacyPolicyButtonCLicked", &SettingsPopup::OnPrivacyPolicyButtonCLicked)
      .Call("OnDiscordTextLinkClicked", &SettingsPopup::OnDiscordTextLinkClicked)
      .Call("OnMoreAppsClick", &SettingsPopup::OnMoreAppsClick)
      .Call("OnNativeShareClicked", &SettingsPopup::OnNativeShareClicked);
}

void SettingsPopup::OnCreated() { instace = this; }

void SettingsPopup::OnEnabled() {
  SetDownloadButtonView();
  AccountPort::Get().InitSignInButtons(*m_buttonRef);
  // These subscriptions last only while the window is enabled, so they are made again each time it
  // opens.
  FBProfileStaticClass::onUserProfileChange.AddWhileEnabled(this, &SettingsPopup::SetProfile);
  GameDelegates::onBannerAdShow.AddWhileEnabled(this, &SettingsPopup::OnBannerAdShow);
  GameDelegates::onAnyAreaDownloaded.AddWhileEnabled(this, &SettingsPopup::SetDownloadButtonView);
  // The event only reports changes. A banner that was already there before the window opened is
  // taken into account here.
  OnBannerAdShow(GlobalVariable::BannerAdStatus == kBannerLoaded);
  // The closed popup was kept and is now used again. While it was closed, it heard of no changes.
  if (hasStarted) Present();
}

void SettingsPopup::OnStart() {
  // On the first opening OnEnabled runs before this and finds the flag false, so Present runs once
  // and not twice.
  hasStarted = true;
  Present();
}

void SettingsPopup::OnClose() {
  GamePopup::OnClose();
  // Without this call, the HUD would stay hidden under this key after the window has closed.
  HudPort::Get().ShowAllFor(kHudKey);
}

void SettingsPopup::Present() {
  ShowSwitches();
  HudPort::Get().HideAllFor(kHudKey);
  SetProfile();
  // With one scene loaded, Scenes::All has 2 entries and the button is shown. A second loaded
  // scene makes it 3, and the button is hidden.
  DeleteDataButton->SetActive(IsOneSceneLoaded());
}

// Finds each switch's row by the switch's key. A switch without a row is skipped, but a row that
// exists must have children named "on" and "off", because those are used without a check.
void SettingsPopup::ShowSwitches() {
  for (const Switch* const each : Switch::all) {
    const GameObject* const row = Object().Find(each->key);
    if (!row) continue;
    // The stored value alone is not enough for notifications. If the player wants them but the
    // device's permission is missing, the row shows "off".
    const bool isOn = each == &DBKeys::Notification ? LocalNotificationManager::AreNotificationsShown() : each->IsOn();
    ShowSwitch(isOn, *row->Find("on"), *row->Find("off"));
  }
}

// An unknown key changes no switch and only redraws the rows.
void SettingsPopup::Flip(const std::string& key) {
  for (const Switch* const each : Switch::all) {
    if (each->key == key) each->Set(!each->IsOn());
  }
  ShowSwitches();
}

void SettingsPopup::OnSoundButtonClicked(bool IsChangeState) {
  if (IsChangeState) AudioManager::Instance->SetSFXOn(!AudioManager::SFXOn());
  ShowSwitches();
}

void SettingsPopup::OnMusicButtonClicked(bool IsChangeState) {
  if (IsChangeState) AudioManager::Instance->SetMusicOn(!AudioManager::MusicOn());
  ShowSwitches();
}

void SettingsPopup::OnNotificationButtonClicked(bool IsChangeState) {
  // The opposite of what the row shows, not of the stored value. If the stored value is on but the
  // permission is missing, the row shows "off", and a press asks for "on" and so for the
  // permission.
  const bool isWanted = !LocalNotificationManager::AreNotificationsShown();
  // The change may have to wait for the player's answer about the permission. The rows are
  // therefore drawn once right away and again when the promise resolves.
  if (IsChangeState) LocalNotificationManager::SetNotificationsWanted(isWanted).Then(this, [this] { ShowSwitches(); });
  ShowSwitches();
}

void SettingsPopup::SetProfile() {
  // Stands outside the try block, so the button is right even if the profile can't be shown.
  syncButton->SetActive(AccountPort::Get().IsLoggedIn());
  // An exception must not keep the window from opening. It is logged, and the steps after the
  // failing one are skipped, so those parts keep what they showed before.
  try {
    StoredProfile::ShowName(*PlayerName);
    PlayerID->SetPlain(SPrefs::GetString(DBKeys::UserUniqueIDForDataSave));
    StoredProfile::ShowAvatar(*ProfilePlayerImage, *ProfileBoarderImage);
    // Runs after the stored avatar has been shown, and only for a player who is logged in.
    if (AccountPort::Get().IsLoggedIn()) ProfilePort::Get().ShowCurrentUserPicture(*ProfilePicController);
  } catch (const std::exception& error) {
    Log::Error("Error: ", error.what());
  }
}

void SettingsPopup::OnBannerAdShow(bool value) {
  // With a banner the window sits at (136, 0), without one at (0, 0). The position is set and not
  // added to, so repeated calls with the same value do no harm.
  _mainObject->Get<Rect>()->SetAnchoredPosition(value ? kBesideBanner : Vec2());
}

::PopupManager& SettingsPopup::ManagerForChild() {
  // Raised before the manager is returned, and so before the caller shows its window.
  PopContainer::OnWantedInFront.Raise();
  // PopupManager is the inherited member here, which hides the class of the same name. That is why
  // the return type is written with the leading colons.
  return *PopupManager;
}

void SettingsPopup::MultiLanguageButtonClick() {
  auto* const choice = ManagerForChild().Show<LanguageSelectPopup>({.IsHidePreviousPopup = true});
  // The language window goes by its own banner status, not by the one that OnEnabled uses for this
  // window. Show may return null, so the result is checked first.
  if (choice) choice->OnBannerAdShow(GlobalVariable::LanguageBannerAdStatus == kBannerLoaded);
}

void SettingsPopup::RateUsBtnClicked() {
  if (RateUs* const prompt = ManagerForChild().Show<RateUs>()) prompt->ResetPanels();
}

void SettingsPopup::OnSupportButtonClicked() { ManagerForChild().Show<SupportPopup>({.IsHidePreviousPopup = true}); }

void SettingsPopup::OnSocialButtonClicked() { ManagerForChild().Show<SocialPopup>({.IsHidePreviousPopup = true}); }

void SettingsPopup::EditProfilePictureClick() { CommunityPort::Get().EditProfileOn(ManagerForChild()); }

void SettingsPopup::OpenMiniLoginPopup() {
  // Uses the manager directly, so OnWantedInFront is not raised for this window, unlike for those
  // that go through ManagerForChild.
  if (GamePopup* const login = PopupManager->Show("MiniLoginPopup"))
    AccountPort::Get().InitializeLoginButtonActiveState(*login);
}

void SettingsPopup::CopyUserIDToClipboard() {
  // A player who is not logged in gets a message, and nothing is copied.
  if (!IsLoggedInElseSay()) return;
  GameUtilities::CopyToClipboard(SPrefs::GetString(DBKeys::UserUniqueIDForDataSave));
  ToastMessageController::Show("User ID copied");
}

void SettingsPopup::OnDeleteButtonClick() {
  // The connection is checked first. A player who is both offline and logged out is told only
  // about the connection.
  if (IsOnlineElseSay() && IsLoggedInElseSay())
    ManagerForChild().Show("DataDeletePopup", {.IsHidePreviousPopup = true});
}

void SettingsPopup::OnSyncButtonClick() {
  // No message for a player who is logged out, because SetProfile hides the sync button from them.
  if (!IsOnlineElseSay() || !AccountPort::Get().IsLoggedIn()) return;
  // The callback uses nothing of this window and is given Forever() as its owner, so the toast
  // doesn't depend on the window staying open. A failed sync shows no toast here.
  AccountPort::Get().SyncDatabase({Forever(), [](bool synced) {
                                     if (synced) ToastMessageController::Show("Sync Success...!");
                                   }});
}

void SettingsPopup::RestorePurchases() {
  Purchases::Current().Restore().Then(this, [this](bool success) {
    // Ads are removed only if the restored purchases include the product for it. Without that
    // product a successful restore still gets its toast, and the ads stay as they are.
    if (success && Purchases::Current().Owns(noAdsProduct)) OnRestoreSucessfullyAdsCalled();
    OnTransactionsRestored(success, success ? "" : "the store cannot be reached");
  });
}

void SettingsPopup::OnTransactionsRestored(bool success, std::string_view error) {
  // The error text goes only to the debug message. The player sees a general sentence instead.
  DebugClass::DebugNormalMessage(Format("TransactionsRestored: {0} {1}", success, error));
  ToastMessageController::Show(success ? "Restore Progress Sucessfully" : "Your purchases could not be restored.");
}

void SettingsPopup::OnRestoreSucessfullyAdsCalled() {
  // The key records the purchase, and the call after it removes a banner that may be on the screen
  // at this moment.
  SPrefs::SetInt(DBKeys::NoAds_PurchasedKey, 1);
  AdsPort::Get().HideBannerAd();
}

// Runs when the window opens, when an area has been downloaded and when the download button is
// pressed. DownloadRunning and NotDownloaded look the same here, with the blue button. Only
// DownloadAllButtonClicked treats them differently.
void SettingsPopup::SetDownloadButtonView() {
  downloadstate = StateOfDownloads();
  const bool hasAll = downloadstate == Downloadingstate::DownlaodedAll;
  ShowSwitch(hasAll, *downloadedView, *downloadNeededView);
  downloadAllButton->SetSprite(hasAll ? greenButtonSprite : blueButtonSprite);
}

void SettingsPopup::DownloadAllButtonClicked() {
  // A download may have failed since the popup opened. That raises no event.
  SetDownloadButtonView();
  if (downloadstate == Downloadingstate::DownloadRunning) return ToastMessageController::Show(TM_DownloadingAlready);
  if (downloadstate == Downloadingstate::DownlaodedAll) return ToastMessageController::Show(TM_DownloadedAlready);
  // Only NotDownloaded gets this far: something is pending and no download is running.
  ManagerForChild().Show("AllBundleDownloadPopup", {.IsHidePreviousPopup = true});
}

void SettingsPopup::OnPrivacyPolicyButtonCLicked() { System::Current().OpenAddress(Links::PrivacyUrl()); }

void SettingsPopup::OnDiscordTextLinkClicked() { System::Current().OpenAddress(Links::DiscordLink()); }

void SettingsPopup::OnMoreAppsClick() {
  // Development builds open the Android address on every platform.
  const bool isAndroid = Device::Current().platform == Platform::Android || System::IsDevelopmentBuild();
  System::Current().OpenAddress(isAndroid ? Links::MoreAppsAndroid() : Links::MoreAppsIOS());
}

void SettingsPopup::OnNativeShareClicked() { CommunityPort::Get().InviteFriendsThroughNativeShare(); }
