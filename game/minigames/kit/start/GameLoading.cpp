/*
 * Runs the loading tasks one after another and then holds the loading screen for a minimum time.
 * In manual mode it also waits for MarkAsReadyToHide. At the end, listeners of OnLoadingFinished
 * are told before the caller's callback runs.
 */
#include "game/minigames/kit/start/GameLoading.h"

#include <utility>

#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

void GameLoading::LoadGameScene(SimpleCallback onSceneLoaded) {
  SetLoadingMessage("Loading..");
  instance->Run(instance->Load(std::move(onSceneLoaded)));
}

void GameLoading::SimpleLoad(SimpleCallback onSceneLoaded) {
  instance->Run(instance->RunTasks(std::move(onSceneLoaded)));
}

Routine GameLoading::RunTasks(SimpleCallback done) {
  // The loop uses an index and copies the pointer, because AddTask may grow the vector while the
  // routine waits.
  for (size_t i = 0; i < loadingTasks.size(); ++i) {
    const std::shared_ptr<LoadingTask> task = loadingTasks[i];
    // A task that is already active isn't activated again, only awaited.
    if (!std::exchange(task->isActive, true)) task->Activate();
    co_await Until([&] { return task->isFinished; });
  }
  done();
}

Routine GameLoading::Load(SimpleCallback onSceneLoaded) {
  constexpr float kPatience = 10;
  isReadyToHide = false;
  const double start = Clock::Unscaled();
  Routine tasks = RunTasks({});
  co_await tasks;
  // Time spent on tasks counts. After 1.5 seconds of tasks, the progress starts at 0.75 and the
  // wait lasts another 0.5 seconds.
  while (Clock::Unscaled() - start < MINIMUM_LOADING_TIME) {
    OnLoading.Raise(float(Clock::Unscaled() - start) / MINIMUM_LOADING_TIME, loadingMessage);
    co_await NextFrame();
  }
  if (manualControlMode) {
    const auto remind = [] {
      Log::Warning("[Loading]: Seems like you forget to call MarkAsReadyToHide method to finish the loading process.");
    };
    const TweenPtr reminder = Tween::DelayedCall(kPatience, {this, remind});
    co_await Until([&] { return isReadyToHide; });
    KillActive(reminder);
  }
  OnLoadingFinished.Raise();
  onSceneLoaded();
}

}  // namespace tilematch
