/*
 * Runs the player's panel: it shows the profile and leads to rewards, tasks, settings and other
 * windows. ShowPanel hides the HUD, starts listening for profile changes, plays the opening motion
 * and fills in the profile; HidePanel undoes this and plays the closing motion. Button methods
 * check their conditions first, and then either hide the panel and open a popup, or open the popup
 * above it. `isClick` blocks many of the buttons while such a popup is open, and `IsShowBtnCall`
 * decides whether hiding brings the HUD buttons back.
 */
#include "game/shell/screens/userpanel/UserPanel.h"

#include "engine/device/System.h"
#include "engine/draw/Sprite.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/globals/Links.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AccountPort.h"
#include "game/ports/AchievementsPort.h"
#include "game/ports/AdsPort.h"
#include "game/ports/CommunityPort.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/ports/HudPort.h"
#include "game/ports/ProfilePort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/OnlineGate.h"
#include "game/shell/screens/StoredProfile.h"
#include "game/shell/screens/settings/SettingsPopup.h"

REGISTER(UserPanel);

namespace {

constexpr char kHudKey[] = "UserPanel";
constexpr char kDailyRewardPopup[] = "DailyRewardInitilizer";
constexpr char kDailyTaskPopup[] = "DailyTaskMaster";

constexpr int kRewardsLevel = 6;
// Used only in the toast. AchievementsPort decides whether the feature is unlocked, so this number
// has to agree with the level used there.
constexpr int kAchievementsLevel = 25;

constexpr float kDimmingAlpha = 0.8f;
constexpr float kDimmingSeconds = 0.2f;
constexpr float kOpenStepSeconds = 0.1f;
constexpr float kOpenScales[] = {1.03f, 1, 1.01f, 1};
constexpr float kSwellScale = 1.15f;
constexpr float kSwellSeconds = 0.12f;
// How far the panel's ribbon sticks out above the panel.
constexpr float kRibbonRise = 84;
constexpr float kShrinkScale = 0.3f;
constexpr float kShrinkSeconds = 0.08f;

// Returns `unlocked`. If it is false, a toast says at which level the feature unlocks.
bool IsUnlocked(bool unlocked, std::string_view feature, int level) {
  if (unlocked) return true;
  ToastMessageController::Show(Terms::Get("Available after Level {0}", {Terms::Get(feature), level}), false);
  return false;
}

// The level itself is enough: a player at level 6 passes, and one at level 5 gets the toast. Since
// asking can show a toast, call this only in answer to a click.
bool HasRewardsLevel(std::string_view feature) {
  return IsUnlocked(SPrefs::GetInt(DBKeys::Level) >= kRewardsLevel, feature, kRewardsLevel);
}

bool HasDailyTasks() {
  return IsUnlocked(SPrefs::GetInt(DBKeys::Level) >= GlobalVariable::dailyQuestUnlockLevel, "Daily Quest",
                    GlobalVariable::dailyQuestUnlockLevel);
}

// A null picture hides the whole object, so no empty image is left on the panel. A later picture
// brings it back.
void ShowIfAny(Image& image, const SpritePtr& picture) {
  image.Object().SetActive(picture != nullptr);
  image.SetSprite(picture);
}

}  // namespace

void UserPanel::Describe(Description<UserPanel>& type) {
  type.Inject(&UserPanel::m_popupManager)
      .Field("m_mainPanel", &UserPanel::m_mainPanel)
      .Field("m_blackBG", &UserPanel::m_blackBG)
      .Field("m_canvasGroup", &UserPanel::m_canvasGroup)
      .Field("m_profilePic", &UserPanel::m_profilePic)
      .Field("m_profileFrame", &UserPanel::m_profileFrame)
      .Field("profilePictureController", &UserPanel::profilePictureController)
      .Field("m_name", &UserPanel::m_name)
      .Field("m_userID", &UserPanel::m_userID)
      .Field("m_GenderImage", &UserPanel::m_GenderImage)
      .Field("m_zodiacSign", &UserPanel::m_zodiacSign)
      .Field("m_buttonRef", &UserPanel::m_buttonRef)
      .Field("achievementNotification", &UserPanel::achievementNotification);
  type.Call("ShowPanel", &UserPanel::ShowPanel)
      .Call("HidePanel", &UserPanel::HidePanel)
      .Call("FreeCoinsButton", &UserPanel::FreeCoinsButton)
      .Call("DailyRewardButton", &UserPanel::DailyRewardButton)
      .Call("OpenDailyRewardButton", &UserPanel::OpenDailyRewardButton)
      .Call("OpenDailyTask", &UserPanel::OpenDailyTask)
      .Call("ClickOnDailyTaskButton", &UserPanel::ClickOnDailyTaskButton)
      .Call("DailyQuestButton", &UserPanel::DailyQuestButton)
      .Call("OpenSpinner", &UserPanel::OpenSpinner)
      .Call("PlayTime", &UserPanel::PlayTime)
      .Call("InboxButton", &UserPanel::InboxButton)
      .Call("MiniGameButton", &UserPanel::MiniGameButton)
      .Call("CardsButton", &UserPanel::CardsButton)
      .Call("AchivementButtonClicked", &UserPanel::AchivementButtonClicked)
      .Call("BoosterBagpackButton", &UserPanel::BoosterBagpackButton)
      .Call("SettingButton", &UserPanel::SettingButton)
      .Call("OpenProfileChangePopUp", &UserPanel::OpenProfileChangePopUp)
      .Call("OpenNameSelection", &UserPanel::OpenNameSelection)
      .Call("OpenMiniLoginPopup", &UserPanel::OpenMiniLoginPopup)
      .Call("OpenWhatsApp", &UserPanel::OpenWhatsApp)
      .Call("DiscordButtonClicked", &UserPanel::DiscordButtonClicked);
}

// Builds the user from locally stored values. ShowProfilePicture needs it for a player who isn't
// logged in and so has no loaded profile.
OfflineUser UserPanel::GetOfflineUser() {
  // Keeps a missing key apart from a stored empty text: the first gives no value, the second an
  // empty string.
  const auto optionalText = [](std::string_view key) {
    return SPrefs::HasKey(key) ? std::optional(SPrefs::GetString(key)) : std::nullopt;
  };
  return {.ID = GlobalVariable::GuestID,
          .DisplayName = SPrefs::GetString(DBKeys::Login_UserName),
          .AvtarPic = StoredProfile::Avatar(),
          .AvtarFrame = StoredProfile::Frame(),
          .IsSelectFBPhoto = SPrefs::GetBool(DBKeys::IsSelectFBPhoto),
          .Gender = SPrefs::GetString(DBKeys::Gender),
          .Country = GameUtilities::GetCurrentCountry(),
          .ReachLevel = SPrefs::GetInt(DBKeys::Level),
          .ZodiacSigns = SPrefs::GetInt(DBKeys::ZodiacSigns),
          .Slogan = SPrefs::GetString(DBKeys::SloganKey),
          .IsVIP = SPrefs::GetBool(DBKeys::IsVIP),
          .vipOfferPlayerDataKeyNew = optionalText(DBKeys::vipOfferPlayerDataKeyNew),
          .TeamID = optionalText("CurrentUser_TeamID")};
}

void UserPanel::OnStart() {
  ProfilePort& profile = ProfilePort::Get();
  // SetImages waits for the user that is requested here; until it is loaded, the panel shows the
  // stored avatar.
  if (AccountPort::Get().IsLoggedIn() && !profile.IsCurrentUserLoaded()) profile.CreateOrUpdateCurrentUser();
}

// The back key first belongs to any open popup. The background becomes interactable only at the
// end of the opening motion and stops being so when hiding begins, so the key does nothing while
// the panel is moving.
void UserPanel::OnUpdate() {
  if (!Input::BackPressed() || m_popupManager->IsAnyPopupOpen()) return;
  if (IsUserPanelActive() && m_blackBG->IsInteractable()) HidePanel();
}

void UserPanel::OnDestroyed() { HideOwnBanner(); }

// Stays true during the closing motion, because the panel object is switched off only when that
// motion is complete.
bool UserPanel::IsUserPanelActive() const { return m_mainPanel && m_mainPanel->IsActiveInTree(); }

// Goes by the group's alpha, which the closing motion fades to 0, and not by whether the object is
// active.
bool UserPanel::IsUserPanelOpen() const { return m_canvasGroup && m_canvasGroup->Alpha() != 0; }

void UserPanel::ShowPanel() {
  // Clears a block left over from an earlier visit, which would make the buttons ignore clicks.
  isClick = false;
  // DailyQuestButton sets this to false for a single hide, so each opening has to restore it.
  IsShowBtnCall = true;
  HudPort::Get().HideAllPanels();
  userPanelOpenAction.Raise();
  ListenToProfile(true);
  // HidePanel lifts this with ShowAllFor under the same key. If the keys differed, the HUD would
  // stay hidden.
  HudPort::Get().HideAllFor(kHudKey);

  m_blackBG->Object().SetActive(true);
  // The panel opens many times with the same background. Without clearing, each opening would add
  // another handler, and one click would call HidePanel several times.
  m_blackBG->OnClick.Clear();
  m_blackBG->OnClick.Add(this, &UserPanel::HidePanel);
  // Set before the panel becomes active, so that it doesn't appear at full size before the motion
  // starts.
  m_mainPanel->SetLocalScale(0);
  m_mainPanel->SetActive(true);
  // The closing motion has left the group's alpha at 0, and without this the panel would open
  // unseen.
  m_canvasGroup->SetShown(true);
  achievementNotification->SetActive(AchievementsPort::Get().HasClaimAvailable());
  Object().SetLocalScale(1);
  PlayShowMotion();

  SetProfile();
  AccountPort::Get().InitSignInButtons(*m_buttonRef);
  GameUtilities::ShowBannerAD(AdPosition::BottomLeft, BannerAdPoss::BottomLeft, AdSize::Banner,
                              BannedAdPopupTypes::UserPanelSetting);
  // Listens only while the panel is open; HidePanel removes the listener again.
  GameDelegates::onUIPanelOpen.Add(this, &UserPanel::HideOwnBanner);
}

// Hides the ad banner if it belongs to this panel. Otherwise it would cover a window that opens above the panel.
void UserPanel::HideOwnBanner() {
  if (AdsPort::Get().IsBannerShownFor(BannedAdPopupTypes::UserPanelSetting)) GameUtilities::HideBannerAD();
}

void UserPanel::HidePanel() {
  // DailyQuestButton clears the flag, so that the HUD buttons don't come back while the daily
  // tasks open.
  if (IsShowBtnCall) HudPort::Get().ShowButtons(true);
  ListenToProfile(false);
  HudPort::Get().ShowAllFor(kHudKey);
  // Input goes off before the motion starts. Otherwise another click on the background or the back
  // key could start hiding a second time.
  m_blackBG->SetInteractable(false);
  m_canvasGroup->SetInteractable(false);
  PlayHideMotion();
  isClick = false;
  GameDelegates::onUIPanelOpen.RemoveAll(this);
  GameUtilities::HideBannerAD();
}

// Removes the listener before it adds one, so that turning this on twice doesn't make
// UpdateProfile run twice for one event. With `on` false only the removal is left.
void UserPanel::ListenToProfile(bool on) {
  for (Event<>* const event : {&GameDelegates::onUserProfileChange, &GameDelegates::onUpdateLeaderBoardUsers,
                               &FBProfileStaticClass::onUserProfileChange}) {
    event->RemoveAll(this);
    if (on) event->Add(this, &UserPanel::UpdateProfile);
  }
}

void UserPanel::PlayShowMotion() {
  AudioManager::Play(UIAudioClipEnum::OpeningPopUp);
  // Opening and closing share `motion`. The old one must stop first, or both would scale the same
  // panel at once.
  motion.Kill();
  // Unscaled time keeps the panel moving even if the game's time is slowed or stopped.
  motion = Tween::Sequence(this).SetUnscaled();
  for (const float scale : kOpenScales) motion.Append(Tween::Scale(m_mainPanel, scale, kOpenStepSeconds));
  // Inserted at 0, the dimming runs alongside the first scale steps. The background accepts clicks
  // only after the whole sequence, about 0.4 seconds after opening.
  motion.Insert(0, Tween::Fade(m_blackBG->GetImage(), kDimmingAlpha, kDimmingSeconds)).OnComplete([this] {
    m_blackBG->SetInteractable(true);
  });
}

// Returns the scale to which the panel grows for a moment before it shrinks away. On a low screen it grows less, so
// that it doesn't go beyond the edges.
float UserPanel::SwellScale() const {
  // The ribbon's rise is counted twice, once for each end of the panel. With a panel height of
  // 1000 this gives 1168: a screen height of 1250 allows a scale of about 1.07, 1920 is capped at
  // 1.15, and 1100 gives 1, so the panel doesn't grow at all.
  const float height = m_mainPanel->Get<Rect>()->Height() + 2 * kRibbonRise;
  return std::clamp(Object().Get<Rect>()->Height() / height, 1.f, kSwellScale);
}

void UserPanel::PlayHideMotion() {
  AudioManager::Play(UIAudioClipEnum::ClosingPopUp);
  motion.Kill();
  // The panel swells for 0.12 seconds and then shrinks while both fades run. The dimming takes
  // longest, so the whole motion lasts about 0.12 + 0.2 = 0.32 seconds.
  motion = Tween::Sequence(this)
               .SetUnscaled()
               .Append(Tween::Scale(m_mainPanel, SwellScale(), kSwellSeconds))
               .Append(Tween::Scale(m_mainPanel, kShrinkScale, kShrinkSeconds))
               .Join(Tween::Fade(m_blackBG->GetImage(), 0, kDimmingSeconds))
               .Join(Tween::Fade(m_canvasGroup, 0, kShrinkSeconds));
  // The objects must stay active until the fades are done. The close action comes last, so its
  // listeners find the panel already switched off.
  motion.OnComplete([this] {
    m_blackBG->Object().SetActive(false);
    m_mainPanel->SetActive(false);
    userPanelCloseAction.Raise();
  });
}

// An exception ends the update at the step that threw it and is logged. The fields after that step
// keep their old content, and the panel still opens.
void UserPanel::SetProfile() {
  try {
    StoredProfile::ShowName(*m_name);
    // An empty name doesn't overwrite the stored one. This comes before the picture because
    // GetOfflineUser reads the name from the same key.
    if (const std::string name = StoredProfile::Name(); !name.empty()) SPrefs::SetString(DBKeys::Login_UserName, name);
    const std::string id = SPrefs::GetString(DBKeys::UserUniqueIDForDataSave);
    // An id that is missing or consists only of spaces is shown as "---".
    m_userID->SetTerm("UserID : {0}", Strings::Trim(id).empty() ? "---" : id);
    ShowProfilePicture();
    ShowIfAny(*m_GenderImage,
              ProfilePort::Get().ProfileSprite(ProfilePicture::Gender, GameUtilities::GetGenderIndex()));
    ShowIfAny(*m_zodiacSign,
              ProfilePort::Get().ProfileSprite(ProfilePicture::Zodiac, SPrefs::GetInt(DBKeys::ZodiacSigns)));
  } catch (const std::exception& error) {
    Log::Error("Error: ", error.what());
  }
}

// Shows the stored avatar at once, and then hands over to the profile's own picture. For a guest
// that happens right away, for a logged-in player only after the user has loaded.
void UserPanel::ShowProfilePicture() {
  StoredProfile::ShowAvatar(*m_profilePic, *m_profileFrame);
  if (!AccountPort::Get().IsLoggedIn())
    return ProfilePort::Get().ShowUserPicture(*profilePictureController, GetOfflineUser());
  // Each profile event leads here again. One running wait is enough, and more would only set the
  // same picture repeatedly.
  if (!pictureWait.IsRunning()) pictureWait = Run(SetImages());
}

Routine UserPanel::SetImages() {
  co_await Until([] { return ProfilePort::Get().IsCurrentUserLoaded(); });
  ProfilePort::Get().ShowCurrentUserPicture(*profilePictureController);
}

// Runs for each of the events in ListenToProfile. It also passes the stored photo choice to the
// profile, which SetProfile alone doesn't do.
void UserPanel::UpdateProfile() {
  SetProfile();
  ProfilePort::Get().SetCurrentUserPhotoChoice(SPrefs::GetBool(DBKeys::IsSelectFBPhoto));
}

bool UserPanel::IsBusy() const { return m_popupManager->IsAnyPopupOpen() || isClick; }

// For windows that take the panel's place. Compare OpenAbove, which leaves the panel open
// underneath.
void UserPanel::HideAndOpen(std::string_view popup) {
  HidePanel();
  m_popupManager->Show(popup);
}

// Blocks the buttons that check `isClick` until the popup runs its callback. Without that callback
// they would stay blocked until the panel is next shown or hidden.
void UserPanel::OpenAbove(std::string_view popup, bool isInScene) {
  isClick = true;
  m_popupManager->Show(popup, {.callback = {this, [this] { isClick = false; }}, .IsInScene = isInScene});
}

void UserPanel::FreeCoinsButton() {
  // The level is checked first, so a player below it gets the toast even while a popup is open.
  if (!HasRewardsLevel("Free_Coins") || IsBusy()) return;
  HideAndOpen("FreeRewardPopUp");
  GameUtilities::LoadRewardedAd(WatchAdTypes::FreeCoins);
}

void UserPanel::DailyRewardButton() {
  if (IsOnlineElseSay() && !isClick && HasRewardsLevel("Daily_Rewards")) HideAndOpen(kDailyRewardPopup);
}

// Unlike DailyRewardButton, this has no level check and leaves the panel as it is.
void UserPanel::OpenDailyRewardButton() {
  if (IsOnlineElseSay() && !isClick) m_popupManager->Show(kDailyRewardPopup);
}

// Opens the tasks without hiding this panel, so the HUD panels are hidden separately.
// ClickOnDailyTaskButton hides this panel and doesn't ask for a connection.
void UserPanel::OpenDailyTask() {
  if (!IsOnlineElseSay() || isClick || !HasDailyTasks()) return;
  HudPort::Get().HideAllPanels();
  OpenAbove(kDailyTaskPopup, true);
}

void UserPanel::ClickOnDailyTaskButton() {
  if (!isClick && HasDailyTasks()) DailyQuestButton();
}

void UserPanel::DailyQuestButton() {
  // Must be set before HidePanel, which reads it to decide about the HUD buttons.
  IsShowBtnCall = false;
  HidePanel();
  m_popupManager->Show(kDailyTaskPopup, {.IsInScene = true});
}

void UserPanel::OpenSpinner() {
  if (IsOnlineElseSay() && !isClick) OpenAbove("JackpotSpinerPopUp");
}

// Neither hides the panel nor sets `isClick`, so the other buttons keep working behind the popup.
void UserPanel::PlayTime() {
  if (IsOnlineElseSay() && HasRewardsLevel("Playtime Reward")) m_popupManager->Show("PlayTimeRewardController");
}

void UserPanel::InboxButton() {
  if (IsBusy()) return;
  HideAndOpen("NewsFeedPopUp");
  DebugClass::DebugNormalMessage("Inbox Screen Open");
}

void UserPanel::MiniGameButton() {
  if (!std::exchange(isClick, true)) DebugClass::DebugNormalMessage("Mini Game Screen Open");
}

void UserPanel::CardsButton() { DebugClass::DebugErrorMessage("Card Screen Open"); }

void UserPanel::AchivementButtonClicked() {
  // The unlock check comes first because it explains itself with a toast, whereas a busy panel
  // ignores the click silently.
  if (!IsUnlocked(AchievementsPort::Get().IsUnlocked(), "Achievement", kAchievementsLevel) || IsBusy()) return;
  HidePanel();
  AchievementsPort::Get().OpenList();
  DebugClass::DebugNormalMessage("Achievement Click!");
}

void UserPanel::BoosterBagpackButton() {
  if (!IsBusy()) HideAndOpen("BoosterBagpackPopUp");
}

void UserPanel::SettingButton() {
  if (IsBusy()) return;
  HidePanel();
  m_popupManager->Show<SettingsPopup>({.IsForReserve = true});
}

void UserPanel::OpenNameSelection() {
  if (IsBusy()) return;
  HidePanel();
  PopupManager::Instance->Show("NameEnterSelectionPopup");
}

void UserPanel::OpenProfileChangePopUp() {
  if (IsBusy()) return;
  HidePanel();
  CommunityPort::Get().EditProfileOn(*m_popupManager);
}

void UserPanel::OpenMiniLoginPopup() {
  if (GamePopup* const login = m_popupManager->Show("MiniLoginPopup"))
    AccountPort::Get().InitializeLoginButtonActiveState(*login);
}

// The panel stays open while the player is away, but its banner is gone until ShowPanel asks for
// it again. The same holds for DiscordButtonClicked.
void UserPanel::OpenWhatsApp() {
  GameUtilities::HideBannerAD();
  System::Current().OpenAddress(Links::WhatsAppUrl());
}

void UserPanel::DiscordButtonClicked() {
  GameUtilities::HideBannerAD();
  System::Current().OpenAddress(Links::DiscordLink());
}
