#include "game/startup/home/PopUpAutoOpenManager.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AdsPort.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/ports/EventScreensPort.h"
#include "game/ports/HudPort.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/StoryPort.h"
#include "game/shell/popups/PopupManagerExtansions.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/rating/RateUs.h"
#include "game/shell/screens/rating/RateUsSupport.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"
#include "game/startup/home/MainSceneLoader.h"

REGISTER(PopUpAutoOpenManager);

namespace {

constexpr int kFirstLevelWithList = 2;
constexpr float kDelayBeforeEffects = 0.5f;
constexpr float kDelayAfterEffects = 1;

constexpr StartEvent kEventOrder[] = {StartEvent::CarRace, StartEvent::BlastFever, StartEvent::SpringSeason};

int PlayerLevel() { return SPrefs::GetInt(DBKeys::Level); }

int Today() { return GameUtilities::Now().DayOfYear(); }

void Note(std::string_view text) { DebugClass::DebugMessageWithColor(text, "yellow"); }

void AddOne(std::string_view key) { SPrefs::SetInt(key, SPrefs::GetInt(key) + 1); }

void CountGameOpening() {
  if (SPrefs::GetInt(PopUpAutoOpenManager::LastGameOpenedDayKey) != Today()) {
    SPrefs::SetInt(PopUpAutoOpenManager::LastGameOpenedDayKey, Today());
    AddOne(PopUpAutoOpenManager::TotalGameOpenedDayCountKey);
  }
  AddOne(PopUpAutoOpenManager::TotalSessionCountKey);
}

void BlockInput(bool blocked) {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->BlockUiInteraction(blocked);
}

// Under a blocked input no widget hears the finger.
Button* ButtonJustPressed() {
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase != Touch::Phase::Ended || touch.cancelled) continue;
    GameObject* const target = Input::HitAt(touch.position).target;
    if (target && target == Input::HitAt(touch.start).target) return target->Get<Button>();
  }
  return nullptr;
}

bool IsUpdatePending() {
  return UpdateAppManager::updateActionPending == UpdateAction::UpdateAvalible &&
         UpdateAppManager::UpdateShowLevelCondition();
}

bool IsActiveAreaMissing() {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  const int area = SPrefs::GetInt(DBKeys::ActiveAreaNo);
  return bundles && bundles->IsAreaAvailableInAssetBundle(area) && !bundles->IsAreaLocallyCached(area);
}

bool IsActiveAreaOutdated() {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  const int area = SPrefs::GetInt(DBKeys::ActiveAreaNo);
  return bundles && bundles->IsAreaLocallyCached(area) && bundles->NeedsDownload(area);
}

bool WantsToOpen(const EventStartCheck& check) {
  if (check.needsNetwork && (InternetChecker::IsInternetOff() || !ServerClockPort::Get().IsClockMatching())) {
    return false;
  }
  return check.isActive && (check.isReadyToStart || check.isRewardReady);
}

}  // namespace

AutoOpenData::AutoOpenData(std::string popupClass) : autoOpenClassType(std::move(popupClass)) {
  DebugClass::DebugNormalMessage("AutoOpenData ", autoOpenClassType);
}

void PopUpAutoOpenManager::Describe(Description<PopUpAutoOpenManager>& type) {
  type.Field("showAfterLevels", &PopUpAutoOpenManager::showAfterLevels)
      .Inject(&PopUpAutoOpenManager::popupManager)
      .Inject(&PopUpAutoOpenManager::settings)
      .Inject(&PopUpAutoOpenManager::signals)
      .Call("CheckAuto", &PopUpAutoOpenManager::CheckAuto)
      .Call("ClearData", &PopUpAutoOpenManager::ClearData);
}

int PopUpAutoOpenManager::GetTotalSessionCount() { return SPrefs::GetInt(TotalSessionCountKey); }

int PopUpAutoOpenManager::GetTotalGameOpenedDayCount() { return SPrefs::GetInt(TotalGameOpenedDayCountKey); }

void PopUpAutoOpenManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  CountGameOpening();
}

void PopUpAutoOpenManager::OnStart() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, &PopUpAutoOpenManager::StartMainSceneSteps);
}

void PopUpAutoOpenManager::StartMainSceneSteps() {
  if (PlayerLevel() < kFirstLevelWithList) return Note("StartMainSceneSteps Not Start!");
  Note("StartMainSceneSteps Input Blocked");
  BlockInput(true);
  landing = Turns::Join(TurnOf::Landing);
  isLanding = true;
  // At the session's start nothing lands, and the list comes first.
  if (GlobalVariable::CurrentSessionLevelChange > 0) Run(HearEarlyPress());
  const Callback<> afterEffects(this, [this] {
    landing.Leave();
    Tween::After(this, kDelayAfterEffects, &PopUpAutoOpenManager::EndLanding);
  });
  Tween::After(this, kDelayBeforeEffects, [afterEffects] { HudPort::Get().PlayEventCollectionEffects(afterEffects); });
}

// Who wants the next level need not watch what the last one has earned: it lands all the same.
Routine PopUpAutoOpenManager::HearEarlyPress() {
  Ref<Button> pressed;
  co_await Until([&] {
    pressed = ButtonJustPressed();
    return !isLanding || (pressed && Turns::MayEnd());
  });
  if (!isLanding) co_return;
  EndLanding();
  if (!Input::IsBlocked()) pressed->Click();
}

void PopUpAutoOpenManager::EndLanding() {
  if (!std::exchange(isLanding, false)) return;
  landing.Leave();
  CheckForAutoOpenPopups({this, &PopUpAutoOpenManager::CheckForBoosterUnlock});
}

void PopUpAutoOpenManager::CheckForAutoOpenPopups(const Callback<>& actionToCallOnAutoOpenFinish) {
  Note("StartMainSceneSteps Input Unblocked!");
  BlockInput(false);
  autoOpenDatas.clear();
  actionToCallOnAutoOpenFinish();
  opening.Stop();
  opening = Run(OpenInTurn());
}

// Some entries are made only once. After a press nothing opens, so the list is not even built: the next one has them.
Routine PopUpAutoOpenManager::OpenInTurn() {
  const Turn turn = Turns::Join(TurnOf::Window);
  const bool comes = co_await turn.Comes();
  isListDecided = true;
  if (!comes) co_return;
  BuildList();
  StartAutoOpen();
}

void PopUpAutoOpenManager::BuildList() {
  if (IsUpdatePending()) return InsertInQueue(AutoOpenData("UpdateVersionPopup"));
  const bool isOnline = !InternetChecker::IsInternetOff();
  if ((IsActiveAreaMissing() && (isOnline || !std::exchange(wasAreaOfferedOffline, true))) ||
      (IsActiveAreaOutdated() && isOnline && !std::exchange(wasUpdateOffered, true))) {
    AllBundleDownloadPopup::IsAutoDownload = true;
    return InsertInQueue(AutoOpenData("AllBundleDownloadPopup"));
  }
  AddEventEntries();
  if (PlayerLevel() >= showAfterLevels && !popupManager->IsOpen<RateUs>()) AddRewardClaimEntries();
}

void PopUpAutoOpenManager::AddEventEntries() {
  for (const StartEvent event : kEventOrder) {
    if (!WantsToOpen(EventScreensPort::Get().GetStartCheck(event))) continue;
    const auto open = [this, event] {
      // Whoever waits for the list's end need not.
      StopAutoOpen();
      EventScreensPort::Get().PressUnlockButton(event);
    };
    InsertInQueue(AutoOpenData(Callback<>(this, open)));
  }
}

void PopUpAutoOpenManager::AddRewardClaimEntries() {
  Note("AutoPopup : PopUpAutoOpenManager :CheckForRewardClaimPopup");
  RaiseOnPopUpAlwaysAddCheck();
  if (ServerClockPort::Get().IsClockMatching()) {
    // Another device may have been paid since the start.
    if (UpdateAppManager::updateActionPending == UpdateAction::UpdateRewardClaimAvalible &&
        UpdateAppManager::CanClaimUpdateReward()) {
      InsertInQueue(AutoOpenData("UpdateClaimPopup"));
    }
    AddWelcomeBack();
    LocalNotificationManager* const reminders = LocalNotificationManager::Instance;
    if (reminders && reminders->TakeComeBackGift()) InsertInQueue(AutoOpenData("FreeCoinFromNotification"));
  }

  const std::optional<int> watched = AdsPort::Get().InterstitialsWatched();
  if (watched && GlobalVariable::StarterPackAfterNoOfInterstialAds >= *watched &&
      ShopPort::Get().IsStarterPackUnlocked()) {
    AdsPort::Get().ResetInterstitialsWatched();
    AddStarterPack();
  }
  if (RateUsSupport::CheckRateUsPopupOn()) {
    RateUs::SaveTimeToPref();
    InsertInQueue(AutoOpenData("RateUs"));
  }
  AddDailyRewardAndWheel();
  if (!GlobalVariable::IsFirstTimePopupOpen &&
      SPrefs::GetInt(DBKeys::SessionCount) >= GlobalVariable::PremiumPackPopupOpenSessionCount &&
      ShopPort::Get().IsStarterPackUnlocked()) {
    AddStarterPack();
  }
  if (LocalNotificationManager::Instance && LocalNotificationManager::Instance->OpenNotificationAllowance()) {
    InsertInQueue(AutoOpenData("NotificationAllowPopup"));
  }
  GlobalVariable::IsFirstTimePopupOpen = true;
  dayOfRewards = Today();
}

void PopUpAutoOpenManager::AddWelcomeBack() {
  const bool isExpired = DailyRewardsPort::Get().IsWelcomeBackTimerExpired();
  const bool hasNoClaim = !IsListed("UpdateClaimPopup");
  Note(Concat("WelcomeBackManager.IsTimerExpired(): ", isExpired, ",", hasNoClaim));
  if (!isExpired || !hasNoClaim) return DailyRewardsPort::Get().CheckWelcomeBack();
  const auto show = [this] { DailyRewardsPort::Get().ShowWelcomeReward({this, &PopUpAutoOpenManager::OpenNextPanel}); };
  InsertInQueue(AutoOpenData(Callback<>(this, show)));
}

void PopUpAutoOpenManager::AddDailyRewardAndWheel() {
  using namespace GlobalVariable;
  // A phone may keep the game in its memory for days, and each has its gift.
  const bool isNewDay = IsFirstTimePopupOpen && dayOfRewards != Today();
  if (isNewDay) IsFirstTimeDailyRewardPopupOpen = false;
  if ((isNewDay || !IsFirstTimePopupOpen) && DailyRewardsPort::Get().CanClaimDailyReward() &&
      InternetChecker::IsConnectedtoInternet()) {
    IsFirstTimeDailyRewardPopupOpen = true;
    InsertInQueue(AutoOpenData("DailyRewardInitilizer"));
  }
  // It turns only with a network.
  if (InternetChecker::IsInternetOff()) return;
  // After a daily reward the wheel waits for some levels.
  const bool isWheelsTurn =
      CurrentSessionLevelChange >= SpinWheelPopupOpenLevelCount || !IsFirstTimeDailyRewardPopupOpen;
  if (!isWheelsTurn || std::exchange(IsFirstTimeSpinWheelPopupOpen, true)) return;
  if (DailyRewardsPort::Get().CanClaimSpinWheel()) InsertInQueue(AutoOpenData("JackpotSpinerPopUp"));
}

void PopUpAutoOpenManager::AddStarterPack() {
  InsertInQueue(AutoOpenData(Callback<>(this, [] { ShopPort::Get().OpenCurrentStarterPack(); })));
}

void PopUpAutoOpenManager::InsertInQueue(AutoOpenData baseAutoOpenData) {
  if (baseAutoOpenData.autoOpenClassType.empty() || !IsListed(baseAutoOpenData.autoOpenClassType)) {
    autoOpenDatas.push_back(std::move(baseAutoOpenData));
  }
}

bool PopUpAutoOpenManager::IsListed(std::string_view popupClass) const {
  return std::ranges::find(autoOpenDatas, popupClass, &AutoOpenData::autoOpenClassType) != autoOpenDatas.end();
}

void PopUpAutoOpenManager::StartAutoOpen() {
  if (Scenes::Active().Name() == SceneNames::kMinigame) return;
  isListOpen = true;
  if (!autoOpenDatas.empty()) SPrefs::SetInt(LastOffersAutoOpenedDayKey, Today());
  OpenNextPanel();
}

void PopUpAutoOpenManager::OpenNextPanel() {
  if (autoOpenDatas.empty()) {
    if (std::exchange(isListOpen, false)) onListEnded.Raise();
    return;
  }
  const AutoOpenData entry = std::move(autoOpenDatas.front());
  autoOpenDatas.pop_front();
  ShowPopUp(entry);
}

// The daily reward and the wheel are listed once a session. Unseen, the day's reward would be lost.
void PopUpAutoOpenManager::StopAutoOpen() {
  using namespace GlobalVariable;
  if (IsListed("DailyRewardInitilizer")) IsFirstTimePopupOpen = IsFirstTimeDailyRewardPopupOpen = false;
  if (IsListed("JackpotSpinerPopUp")) IsFirstTimeSpinWheelPopupOpen = false;
  autoOpenDatas.clear();
}

void PopUpAutoOpenManager::ShowPopUp(const AutoOpenData& entry) {
  // The popup whose close leads here is still the current one; hiding it again would let the queue in between.
  GamePopup* const current = popupManager->CurrentPopup();
  if (current && !current->IsClosing()) popupManager->Hide(current);
  if (entry.autoOpenClassType.empty()) return entry.actionToCallOnOpen();
  PopupOptions options;
  (entry.onlyCallFromCloseClick ? options.closeBtnClickCallBack : options.callback) = {
      this, &PopUpAutoOpenManager::OpenNextPanel};
  PopupManagerExtansions::Show(popupManager, entry.autoOpenClassType, options);
}

void PopUpAutoOpenManager::CheckForBoosterUnlock() {
  const GameObject* const mainObject = Scenes::Find("MainObject");
  if (MainSceneLoader* const loader = mainObject ? mainObject->Get<MainSceneLoader>() : nullptr)
    loader->CheckBoosterUnlocks();
}

void PopUpAutoOpenManager::AutoOpenLevelPopUp() {
  if (!LevelPlayPort::Get().IsInCatalogue(PlayerLevel())) return;
  InsertInQueue(AutoOpenData(Callback<>(this, [] { LevelPlayPort::Get().ShowLevelEnterPopup(); })));
}

void PopUpAutoOpenManager::CheckForAutoOpenTasksPopUp() {
  InsertInQueue(AutoOpenData(Callback<>(this, [] { StoryPort::Get().ShowTasksPopup("TasksTab"); })));
}

bool PopUpAutoOpenManager::CanAutoOpenTasksPopUp() const {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  if (!bundles || !bundles->IsAreaAvailableInAssetBundle(SPrefs::GetInt(DBKeys::ActiveAreaNo))) return false;
  for (const std::optional<int> cost : StoryPort::Get().ActiveTaskCosts()) {
    if (!cost) Note("Found Null Task");
    if (cost && *cost <= SPrefs::GetInt(DBKeys::StarStorage)) return true;
  }
  return StoryPort::Get().IsLastQuestFinished();
}

void PopUpAutoOpenManager::CheckAuto() {
  CheckForAutoOpenPopups({this, [] { DebugClass::DebugNormalMessage("TstOpenFin"); }});
}

void PopUpAutoOpenManager::ClearData() {
  for (const char* const key : {LastOffersAutoOpenedDayKey, TotalGameOpenedDayCountKey, LastGameOpenedDayKey}) {
    SPrefs::DeleteKey(key);
  }
  CountGameOpening();
}
