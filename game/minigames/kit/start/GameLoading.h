#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"

namespace tilematch {

// Something that the loading screen waits for.
class LoadingTask {
 public:
  virtual ~LoadingTask() = default;
  virtual void Activate() = 0;
  void CompleteTask() {
    isFinished = true;
    OnTaskCompleted.Raise();
  }

  bool isActive = false;
  bool isFinished = false;
  Event<> OnTaskCompleted;
};

// Runs the loading tasks, and decides how long the loading screen stays. This component is on the Initialiser's object.
class GameLoading final : public Component {
 public:
  static constexpr float MINIMUM_LOADING_TIME = 2;
  // Reports the progress from 0 to 1, and the message to show.
  static inline Event<float, const std::string&> OnLoading;
  static inline Event<> OnLoadingFinished;

  static void MarkAsReadyToHide() { instance->isReadyToHide = true; }
  // Keeps the loading screen open until MarkAsReadyToHide is called.
  static void EnableManualControlMode() { instance->manualControlMode = true; }
  static void SetLoadingMessage(std::string text) { instance->loadingMessage = std::move(text); }
  static void AddTask(std::shared_ptr<LoadingTask> task) { instance->loadingTasks.push_back(std::move(task)); }
  static void LoadGameScene(SimpleCallback onSceneLoaded = {});
  // Runs only the loading tasks. The loading screen isn't told about them.
  static void SimpleLoad(SimpleCallback onSceneLoaded = {});

  void OnCreated() override { instance = this; }

 private:
  Routine RunTasks(SimpleCallback done);
  Routine Load(SimpleCallback onSceneLoaded);

  static inline Ref<GameLoading> instance;
  bool isReadyToHide = false;
  bool manualControlMode = false;
  std::string loadingMessage;
  std::vector<std::shared_ptr<LoadingTask>> loadingTasks;
};

}  // namespace tilematch
