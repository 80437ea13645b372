#include "game/startup/home/MainSceneLoader.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Routine.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/AdsPort.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/HudPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/MansionPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/StoryPort.h"
#include "game/ports/TutorialPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/settings/UnlockLevels.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/home/MainSceneSounds.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(MainSceneLoader);

namespace {

constexpr char kLockKey[] = "MainSceneLoader";
// How many frames pass between two steps, so that the work is spread over several frames.
constexpr int kPauseFrames = 3;
constexpr float kEpisodeSeconds = 0.5f;
constexpr float kFirstSessionDelay = 5;

// Shows a booster that the player has already received. So the player keeps it however the window closes.
void ShowGift(Match3BoosterType booster) {
  const auto open = [booster] {
    // Use the present PopUpAutoOpenManager. If the list was interrupted, this runs at the next visit to the main
    // screen, which has another one.
    const Callback<> next(PopUpAutoOpenManager::Instance, &PopUpAutoOpenManager::OpenNextPanel);
    PopupManager::Instance->Show("BoosterClaimMainPopup", {.callback = next, .quickParams = {booster, true}});
  };
  const Ref<PopUpAutoOpenManager> list = PopUpAutoOpenManager::Instance;
  if (list) list->InsertInQueue({Concat("BoosterClaimMainPopup ", EnumName(booster)), open});
}

// Unlocks the booster. At the level that teaches it, a player without one gets one to try it.
void CheckBoosterAdd(const BoosterKind& booster, int unlockLevel) {
  const int level = LevelProgressPort::Get().GetLevel();
  if (level < unlockLevel) return;
  if (!UnlockPort::Get().IsBoosterUnlocked(booster.type)) UnlockPort::Get().UnlockBooster(booster.type);
  const bool isTaught = !booster.lesson.empty() && TutorialPort::Get().IsTutorialComplete(booster.lesson);
  if (level != unlockLevel || isTaught || DataStoreManager::GetAmount(booster.type) > 0) return;
  DataStoreManager::SetAmount(booster.type, 1);
}

void CheckBoosterReward(const BoosterKind& booster, int unlockLevel) {
  if (booster.claim.empty()) return;
  const int level = LevelProgressPort::Get().GetLevel();
  if (level < unlockLevel || TutorialPort::Get().IsTutorialComplete(booster.claim)) return;
  DataStoreManager::SetAmount(booster.type, ShopPort::Get().BuyableAmount(booster.type));
  SPrefs::SetInt(Concat(EnumName(booster.type), "_UnlockedEffect"), 1);
  TutorialPort::Get().CompleteTutorial(booster.claim);
  // Show the gift only if a level was won in this session. At the start of a session other windows open.
  if (level == unlockLevel && GlobalVariable::CurrentSessionLevelChange > 0) ShowGift(booster.type);
}

// Stores that the player has seen a part of the opening story. The key's value is its own name.
void MarkSeen(std::string_view key) { SPrefs::SetString(key, key); }

int StoredLevel() { return SPrefs::GetInt(DBKeys::Level, 1); }

// Whether the second film of the opening story comes next. It plays after the first level.
bool IsHomecomingDue() {
  return StoredLevel() == 2 && !SPrefs::HasKey(DBKeys::GameStartFirstTime) && !SPrefs::HasKey(DBKeys::GameLongVideoKey);
}

bool StandsAlone() {
  return std::ranges::count_if(Scenes::All(), [](const auto& scene) { return scene.get() != &Scenes::Kept(); }) <= 1;
}

}  // namespace

void MainSceneLoader::Describe(Description<MainSceneLoader>& type) {
  type.Inject(&MainSceneLoader::_signalBus)
      .Inject(&MainSceneLoader::_popupManager)
      .Inject(&MainSceneLoader::_LoadingManager)
      .Call("OnSkipClick", &MainSceneLoader::OnSkipClick)
      .Call("CheckBoosterUnlocks", &MainSceneLoader::CheckBoosterUnlocks);
}

void MainSceneLoader::OnStart() { Run(BringUp()); }

Routine MainSceneLoader::BringUp() {
  _popupManager->AddQueueLock(kLockKey);
  MansionPort::Get().DisableInteraction(kLockKey);
  _progressTracker.AddProgress("extended_quest", 7);
  _progressTracker.AddProgress("skin_data", 1);
  _progressTracker.BroadcastToSignalBus(_signalBus);
  co_await Frames(kPauseFrames);

  co_await Until([] { return StoryPort::Get().IsQuestControllerReady(); });
  co_await Frames(kPauseFrames);

  _progressTracker.UpdateProgress("extended_quest", 1);
  _progressTracker.UpdateProgress("skin_data", 1);
  co_await Until([] { return MansionPort::Get().IsAreaDataReady() && MansionPort::Get().IsItemDataReady(); });
  co_await Frames(kPauseFrames);

  co_await While(
      [] { return CacheAssetBundlesController::Instance && !CacheAssetBundlesController::Instance->IsReady(); });
  // If the second film comes next, the curtain must open on the film. StandardStart creates the room later.
  if (!IsHomecomingDue()) MansionPort::Get().GenerateInitialEpisode();
  co_await Seconds(kEpisodeSeconds);

  AnalyticsPort::Get().LogScreen(SceneNames::kMain);
  _signalBus->Fire<SceneReadySignal>();
  // An ad after a level appears when the curtain opens. Wait for its end, so that it covers no film, scene or reward.
  co_await Until([] { return StandsAlone() && !AdsPort::Get().IsFullScreenAdUp(); });

  ServerClockPort::Get().RefreshMismatchIcons();
  LoginAndStart();
}

void MainSceneLoader::LoginAndStart() {
  StandardStart();
  HudPort::Get().Reveal();
  StoryPort::Get().RebindTimeEntries();
  const auto complete = [this] { _signalBus->Fire<MainSceneLoaderCompleteSignal>(); };
  if (SPrefs::HasKey(DBKeys::GameStartFirstTime) || StoredLevel() > 1) {
    complete();
  } else {
    Tween::After(this, kFirstSessionDelay, complete);
  }
  MansionPort::Get().EnableInteraction(kLockKey);
  hasStartedSession = true;
}

bool MainSceneLoader::HasStartedSession() {
  const GameObject* const home = Scenes::Find("MainObject");
  const MainSceneLoader* const loader = home ? home->Get<MainSceneLoader>() : nullptr;
  return loader && loader->hasStartedSession;
}

void MainSceneLoader::StandardStart() {
  const int level = std::max(LevelProgressPort::Get().GetLevel(), 1);
  // A new game has no room yet. Create it for players who stay on the main screen, for example because their progress
  // was restored on the start screen.
  if (level > 1 || SPrefs::HasKey(DBKeys::GameStartFirstTime)) MansionPort::Get().GenerateInitialEpisode();
  if (level == 1) StartAtFirstLevel();
  if (level == 2 && !SPrefs::HasKey(DBKeys::GameStartFirstTime)) {
    PlayOpening();
  } else {
    PlayThemes();
    StoryPort::Get().ActivateNextQuest();
    CheckTipLevels();
  }
  _popupManager->RemoveQueueLock(kLockKey);
}

bool MainSceneLoader::IsHomeClosed() {
  return SPrefs::GetString(DBKeys::GameStartFirstTime).empty() && StoredLevel() <= 1;
}

void MainSceneLoader::StartAtFirstLevel() {
  if (!IsHomeClosed()) {
    return HudPort::Get().TurnOnUIBlackBackShadow(true);
  }
  if (SPrefs::HasKey(DBKeys::GameStartFirstTime2) || !GlobalVariable::VideoIntroShow) {
    OnVideoDone();
  } else {
    CutscenePort::Get().PlayFilm(StoryFilm::Arrival, {this, [this] {
                                                        MarkSeen(DBKeys::GameStartFirstTime2);
                                                        OnVideoDone();
                                                      }});
  }
  HudPort::Get().HideAllPanels();
}

void MainSceneLoader::PlayOpening() {
  if (SPrefs::HasKey(DBKeys::GameLongVideoKey)) return PlayOpeningCutscene();
  AudioManager::Instance->StartMusic(MusicThemeAudioClipEnum::_1StoryMusic, 1, false);
  const auto onWatched = [this] {
    MarkSeen(DBKeys::GameLongVideoKey);
    PlayOpeningCutscene();
  };
  CutscenePort::Get().PlayFilm(StoryFilm::Homecoming, {this, onWatched});
}

void MainSceneLoader::PlayOpeningCutscene() {
  const auto onEnded = [this] {
    MarkSeen(DBKeys::GameStartFirstTime);
    SPrefs::Save();
    PlayThemes();
    MansionPort::Get().ProcessTasks();
  };
  CutscenePort::Get().PlayCutsceneByName("gamestart", {this, onEnded});
}

void MainSceneLoader::PlayThemes() {
  if (MainSceneSounds* const themes = Object().Get<MainSceneSounds>()) themes->Play();
}

void MainSceneLoader::OnVideoDone() {
  AnalyticsPort::Get().ProgressionEvent("Start", LevelProgressPort::Get().GetLevel());
  _LoadingManager->LoadMatch3Scene();
}

void MainSceneLoader::CheckTipLevels() { UnlockPort::Get().CheckTipState(); }

void MainSceneLoader::CheckBoosterUnlocks() {
  for (const BoosterKind& booster : BoosterKinds::All()) CheckBoosterAdd(booster, UnlockLevels::Of(booster.type));
  for (const BoosterKind& booster : BoosterKinds::All()) CheckBoosterReward(booster, UnlockLevels::Of(booster.type));
}
