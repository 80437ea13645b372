#include "game/startup/loading/LoadingManager.h"

#include "engine/device/Hardware.h"
#include "engine/device/System.h"
#include "engine/files/Assets.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "engine/objects/SceneLoad.h"
#include "engine/time/Routine.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/ports/AdsPort.h"
#include "game/ports/LevelPlayPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingAnimation.h"

namespace {

constexpr char kQueueLock[] = "Loading";

}  // namespace

std::vector<LoadingManager::SceneChangeAction> LoadingManager::onSceneActions;

void LoadingManager::Describe(Description<LoadingManager>& type) { type.Inject(&LoadingManager::_popupManager); }

LoadingManager::LoadingManager(Signals& signalBus) : _signalBus(&signalBus) {
  Instance = this;
  signalBus.Subscribe(this, &LoadingManager::OpenCurtain);
}

void LoadingManager::Load(std::string_view sceneToLoad, std::string_view loadingScene) {
  if (std::exchange(_loading, true)) return;
  _loadingScene = loadingScene.empty() ? _defaultLoadingScene : loadingScene;
  PreviousScene = Scenes::Active().Name();
  RunFor(this, Switch(PreviousScene, std::string(sceneToLoad)));
}

void LoadingManager::LoadMainScene() {
  Load(SceneNames::kMain);
  System::Current().SetKeepAwake(false);
}

void LoadingManager::LoadMatch3Scene() {
  Load(SceneNames::kLevel);
  System::Current().SetKeepAwake(true);
}

void LoadingManager::LoadMinigameScene() {
  Load(SceneNames::kMinigame);
  System::Current().SetKeepAwake(true);
}

Routine LoadingManager::Switch(std::string currentScene, std::string sceneToLoad) {
  co_await Scenes::Load(_loadingScene, SceneMode::Added);
  AdsPort::Get().ShowLoadingSceneBanner();
  _popupManager->AddQueueLock(kQueueLock);
  if (_loadingAnimation) co_await _loadingAnimation->PlayEnter(sceneToLoad);

  Scenes::SetPriority(Scenes::High);
  Scenes::Unload(currentScene);
  // Wait for the end of the frame, which destroys the old scene's objects.
  co_await NextFrame();
  if (currentScene == SceneNames::kLevel) LeaveLevel(sceneToLoad);
  _popupManager->RestoreState();
  Assets::FreeUnused();
  // Otherwise the process would stay as large as the largest scene has made it.
  Hardware::ReturnFreeMemory();

  co_await Scenes::Load(sceneToLoad, SceneMode::Added);
  Scenes::SetPriority(Scenes::Normal);
  Scenes::SetActive(sceneToLoad);
  if (sceneToLoad == SceneNames::kLevel) Assets::FreeUnused();
  _popupManager->UpdatePopupCanvas(true);
  RaiseOnSceneActions();
  _popupManager->RemoveQueueLock(kQueueLock);
}

void LoadingManager::LeaveLevel(std::string_view sceneToLoad) {
  LevelPlayPort::Get().DisposeMatch3LevelData();
  if (sceneToLoad != SceneNames::kMain) return;
  OnLoadingCurtianOpenAction = {this,
                                [] { AdsPort::Get().OnLevelWin(MyDB::GetIntData(DBKeys::Level), "MainSceneLoad"); }};
}

void LoadingManager::SetLoadingAnimation(LoadingAnimation* loadingAnimation) { _loadingAnimation = loadingAnimation; }

void LoadingManager::OpenCurtain(const SceneReadySignal&) {
  // At the start of the game, the main scene waits behind the start screen instead of a curtain.
  if (!_loadingAnimation || !_loadingAnimation->Closed) return DebugClass::DebugNormalMessage("Curtain not open.");
  // Hide the banner now. While the curtain opens, it would cover the goals and buttons of the new scene.
  AdsPort::Get().HideBannerAd();
  // Forget the curtain, so that a second signal doesn't open it again.
  const Promise<> opened = std::exchange(_loadingAnimation, nullptr)->PlayExit();
  opened.Then(this, &LoadingManager::OnCurtainOpened);
}

void LoadingManager::OnCurtainOpened() {
  Scenes::Unload(_loadingScene);
  _loading = false;
  std::exchange(OnLoadingCurtianOpenAction, {})();
}

void LoadingManager::AddAction(SceneChangeAction action) {
  const auto isSame = [&](const SceneChangeAction& known) { return known.Is(action.owner, action.method); };
  if (std::ranges::none_of(onSceneActions, isSame)) onSceneActions.push_back(std::move(action));
}

void LoadingManager::RemoveAction(Owner owner, const std::string& method) {
  // Don't erase the entry, because RaiseOnSceneActions may be looping over the list.
  for (SceneChangeAction& known : onSceneActions) {
    if (known.Is(owner, method)) known.call = nullptr;
  }
}

void LoadingManager::RaiseOnSceneActions() {
  std::erase_if(onSceneActions, [](const SceneChangeAction& known) { return !known.call; });
  for (size_t i = 0; i < onSceneActions.size(); ++i) Callback<>(onSceneActions[i].call)();
}

void LoadingManager::WaitAndCall(float waitTime, Callback<> actionToCall) {
  Tween::After(this, waitTime, std::move(actionToCall)).SetScaled();
}

void LoadingManager::Log(std::string_view str) { ::Log::Info("LoadingManager: ", str); }
