/*
 * Prepares the level's scene, starts the level and then announces that the scene is ready. OnStart
 * sets the frame rate and runs StartWhenReady, which waits, calls StartLevel, lets a frame pass
 * and fires SceneReadySignal. The signal must come after the start of the level, because it opens
 * the loading curtain.
 */
#include "game/startup/loading/Match3SceneLoader.h"

#include "engine/device/System.h"
#include "engine/draw/ReadyAtlases.h"
#include "engine/inject/Signals.h"
#include "engine/time/Routine.h"
#include "game/core/app/GameSettings.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/LevelPlayPort.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(Match3SceneLoader);

namespace {

constexpr float kFirstWait = 0.2f;
// No level has this number, so the game generates one.
constexpr int kTestLevel = -1;

}  // namespace

void Match3SceneLoader::Describe(Description<Match3SceneLoader>& type) {
  type.Field("atlases", &Match3SceneLoader::_atlases)
      .Inject(&Match3SceneLoader::_signalBus)
      .Inject(&Match3SceneLoader::_loadingManager)
      .Inject(&Match3SceneLoader::_gameConfigurationManager);
}

void Match3SceneLoader::OnStart() {
  System::Current().SetFrameRate(GameSettings::kFrameRate);
  Run(StartWhenReady());
}

Routine Match3SceneLoader::StartWhenReady() {
  co_await UnscaledSeconds(kFirstWait);
  // The configuration is required, but the atlases are optional: a null `_atlases` counts as
  // finished.
  co_await Until([&] { return _gameConfigurationManager->IsReady() && !(_atlases && _atlases->IsBusy()); });
  StartLevel();
  // Wait until the level has been drawn once. That decodes the pictures that only this level needs, before the curtain
  // opens.
  co_await NextFrame();
  _signalBus->Fire<SceneReadySignal>();
  AnalyticsPort::Get().LogScreen(SceneNames::kLevel);
}

void Match3SceneLoader::StartLevel() {
  LevelPlayPort& level = LevelPlayPort::Get();
  // The order of these tests sets the priority. An editor level wins over everything else.
  // Otherwise, a PreviousScene that still has its initial value means that no switch led here, so
  // the test level is loaded instead of the player's level.
  if (level.HasEditorLevel()) return StartEditorLevel();
  if (_loadingManager->PreviousScene == LoadingManager::kNoPreviousScene) return level.LoadLevel(kTestLevel);
  level.PlayLevel();
}

void Match3SceneLoader::StartEditorLevel() {
  LevelPlayPort& level = LevelPlayPort::Get();
  if (level.HasLevelTestSettings()) return level.StartLevelTest();
  level.LoadLevelFromEditor();
  if (!level.IsMultipleBoard()) return level.StartTutorials();
  // With several boards, the tutorials are started by the callback given to the animation. With a
  // single board there is no animation, and the line above starts them at once.
  level.StartMultipleBoardAnimation({this, [] { LevelPlayPort::Get().StartTutorials(); }});
}
