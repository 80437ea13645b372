#include "game/startup/home/PopUpAutoOpenManager.h"

#include <algorithm>

#include "engine/device/Notifications.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/HudPort.h"
#include "game/ports/SessionStartPort.h"
#include "game/shell/popups/PopupManagerExtansions.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"
#include "game/startup/home/MainSceneLoader.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(PopUpAutoOpenManager);

namespace {

constexpr int kFirstLevelWithList = 2;
constexpr float kDelayBeforeEffects = 0.5f;
constexpr float kDelayAfterEffects = 1;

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

bool IsUpdatePending() {
  return UpdateAppManager::updateActionPending == UpdateAction::UpdateAvalible &&
         UpdateAppManager::UpdateShowLevelCondition();
}

// Whether to offer the download of the active area's room. An outdated room can still be used, so its update is offered
// only once a day.
bool IsRoomWanted() {
  static DateTime lastOffer;
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  const int area = SPrefs::GetInt(DBKeys::ActiveAreaNo);
  if (!bundles || !bundles->IsAreaAvailableInAssetBundle(area)) return false;
  if (!bundles->IsAreaLocallyCached(area)) return true;
  return bundles->NeedsDownload(area) && !InternetChecker::IsInternetOff() &&
         std::exchange(lastOffer, GameUtilities::Now().Date()) != GameUtilities::Now().Date();
}

bool IsOutdated(const AutoOpenData& entry) { return entry.isStillDue && !entry.isStillDue(); }

}  // namespace

void PopUpAutoOpenManager::Describe(Description<PopUpAutoOpenManager>& type) {
  type.Field("showAfterLevels", &PopUpAutoOpenManager::showAfterLevels)
      .Inject(&PopUpAutoOpenManager::popupManager)
      .Inject(&PopUpAutoOpenManager::signals)
      .Call("CheckAuto", &PopUpAutoOpenManager::CheckAuto)
      .Call("ClearData", &PopUpAutoOpenManager::ClearData);
}

int PopUpAutoOpenManager::GetTotalSessionCount() { return SPrefs::GetInt(TotalSessionCountKey); }

int PopUpAutoOpenManager::GetTotalGameOpenedDayCount() { return SPrefs::GetInt(TotalGameOpenedDayCountKey); }

void PopUpAutoOpenManager::ForgetSession() {
  GlobalVariable::IsFirstTimePopupOpen = false;
  GlobalVariable::IsFirstTimeDailyRewardPopupOpen = false;
  GlobalVariable::IsFirstTimeSpinWheelPopupOpen = false;
  GlobalVariable::CurrentSessionLevelChange = 0;
  if (Instance) Instance->autoOpenDatas.clear();
  cutOff.clear();
}

void PopUpAutoOpenManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  CountGameOpening();
}

void PopUpAutoOpenManager::OnStart() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, &PopUpAutoOpenManager::StartMainSceneSteps);
  Notifications::Current().OnOpened.Add(this, &PopUpAutoOpenManager::OnReminderPressed);
}

// The player has pressed a reminder while the game was running. Puts what it promised at the front of the list. In a
// level, or before the list exists, this isn't needed: Build does it later.
void PopUpAutoOpenManager::OnReminderPressed() {
  if (!isListDecided || Scenes::Active().Name() != SceneNames::kMain) return;
  std::vector<AutoOpenData> rest = std::exchange(autoOpenDatas, {});
  SessionStartPort::Get().AddFromReminder();
  std::ranges::move(rest, std::back_inserter(autoOpenDatas));
  OpenNextPanel();
}

void PopUpAutoOpenManager::StartMainSceneSteps() {
  if (PlayerLevel() < kFirstLevelWithList) return Note("StartMainSceneSteps Not Start!");
  Note("StartMainSceneSteps Input Blocked");
  BlockInput(true);
  landing = Turns::Join(TurnOf::Landing);
  list = Turns::Join(TurnOf::List);
  const Callback<> afterEffects(this, [this] {
    landing.Leave();
    Run(BeginList());
  });
  Tween::After(this, kDelayBeforeEffects, [afterEffects] { HudPort::Get().PlayEventCollectionEffects(afterEffects); });
}

Routine PopUpAutoOpenManager::BeginList() {
  co_await UnscaledSeconds(kDelayAfterEffects);
  // Input is blocked so that nobody presses "Play" before the list opens. Allow it while a story scene or a window
  // needs the player.
  bool isBlocked = true;
  co_await Until([&] {
    if (isBlocked != Turns::IsScreenFree()) BlockInput(isBlocked = !isBlocked);
    return list.HasCome();
  });
  CheckForAutoOpenPopups({this, &PopUpAutoOpenManager::CheckForBoosterUnlock});
}

void PopUpAutoOpenManager::CheckForAutoOpenPopups(const Callback<>& actionToCallOnAutoOpenFinish) {
  Note("StartMainSceneSteps Input Unblocked!");
  BlockInput(false);
  StopAutoOpen();
  actionToCallOnAutoOpenFinish();
  Build();
  isListDecided = true;
  StartAutoOpen();
}

void PopUpAutoOpenManager::Build() {
  if (IsUpdatePending()) return InsertInQueue({"UpdateVersionPopup"});
  if (IsRoomWanted()) {
    AllBundleDownloadPopup::IsAutoDownload = true;
    return InsertInQueue({"AllBundleDownloadPopup"});
  }
  SessionStartPort::Get().AddFromReminder();
  std::vector<AutoOpenData> promised = std::exchange(autoOpenDatas, {});
  SessionStartPort::Get().AddEvents();
  if (PlayerLevel() >= showAfterLevels && !popupManager->IsOpen("RateUs")) SessionStartPort::Get().AddRewards();
  PutFirst(std::exchange(cutOff, {}));
  PutFirst(std::move(promised));
}

void PopUpAutoOpenManager::PutFirst(std::vector<AutoOpenData> entries) {
  std::erase_if(entries, &IsOutdated);
  // An entry with an action may end the list, so put the others first.
  std::ranges::stable_partition(entries, [](const AutoOpenData& entry) { return !entry.actionToCallOnOpen; });
  entries.swap(autoOpenDatas);
  for (AutoOpenData& entry : entries) InsertInQueue(std::move(entry));
}

void PopUpAutoOpenManager::InsertInQueue(AutoOpenData baseAutoOpenData) {
  const std::string& name = baseAutoOpenData.autoOpenClassType;
  if (!name.empty() && std::ranges::count(autoOpenDatas, name, &AutoOpenData::autoOpenClassType) > 0) return;
  autoOpenDatas.push_back(std::move(baseAutoOpenData));
}

void PopUpAutoOpenManager::StartAutoOpen() {
  if (Scenes::Active().Name() == SceneNames::kMinigame) return;
  if (!autoOpenDatas.empty()) SPrefs::SetInt(LastOffersAutoOpenedDayKey, Today());
  Turns::IsScreenFree() ? OpenFirst() : OpenNextPanel();
}

void PopUpAutoOpenManager::OpenNextPanel() {
  // Take the next turn on the main screen at once (see Turns). Otherwise something else could show itself between two
  // windows.
  list = Turns::Join(TurnOf::List);
  opening.Stop();
  opening = Run(OpenWhenFree());
}

// Opens the next entry when the screen is free, because the last window may have opened another one. If the player is
// on the way to a level, the rest of the list waits until they return.
Routine PopUpAutoOpenManager::OpenWhenFree() {
  co_await NextFrame();
  co_await Until(&Turns::IsScreenFree);
  if (!LoadingManager::Instance || !LoadingManager::Instance->IsLoading()) OpenFirst();
}

void PopUpAutoOpenManager::OpenFirst() {
  const Turn turn = std::move(list);
  // The last window may have been open for days, while the phone kept the game in memory.
  while (!autoOpenDatas.empty() && IsOutdated(autoOpenDatas.front())) autoOpenDatas.erase(autoOpenDatas.begin());
  if (autoOpenDatas.empty()) return onListEnded.Raise();
  const AutoOpenData next = std::move(autoOpenDatas.front());
  autoOpenDatas.erase(autoOpenDatas.begin());
  ShowPopUp(next);
}

void PopUpAutoOpenManager::ShowPopUp(const AutoOpenData& entry) {
  if (entry.actionToCallOnOpen) return entry.actionToCallOnOpen();
  PopupManagerExtansions::Show(popupManager, entry.autoOpenClassType,
                               {.callback = {this, &PopUpAutoOpenManager::OpenNextPanel}});
}

void PopUpAutoOpenManager::StopAutoOpen() {
  opening.Stop();
  list.Leave();
  std::ranges::move(autoOpenDatas, std::back_inserter(cutOff));
  autoOpenDatas.clear();
}

void PopUpAutoOpenManager::CheckForBoosterUnlock() {
  const GameObject* const mainObject = Scenes::Find("MainObject");
  if (MainSceneLoader* const loader = mainObject ? mainObject->Get<MainSceneLoader>() : nullptr)
    loader->CheckBoosterUnlocks();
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
