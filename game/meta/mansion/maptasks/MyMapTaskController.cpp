#include "game/meta/mansion/maptasks/MyMapTaskController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyAreaTaskGroup.h"
#include "game/meta/mansion/maptasks/MyMapAreaAnimationsController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
// C #include "game/meta/cutscenes/commands/SkinSetCollection.h"
// G #include "game/meta/makeover/characters/SpinesViewHandler.h"
// S #include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"

REGISTER(MyMapTaskController);
REGISTER(MapAreaTaskLoader);

void MyMapTaskController::Describe(Description<MyMapTaskController>& type) {
  type.Field("AreaAnimationsController", &MyMapTaskController::AreaAnimationsController);
}

void MyMapTaskController::OnEnabled() {
  instance = this;
  GameDelegates::onCompleteTask.Add(this, &MyMapTaskController::SaveDataOnCutsceneCompleted);
}

void MyMapTaskController::OnDisabled() { GameDelegates::onCompleteTask.RemoveAll(this); }

// PLAY
void MyMapTaskController::PlayTask(const SkinSetData&, Callback<bool> isPlaySuccess) { isPlaySuccess(false); }
// END

void MyMapTaskController::PlayMapTask(int areaID, int taskID, const MainTask* mainTask, int subTaskID,
                                      Callback<bool> isPlaySuccess) {
  IAreaAnimPlayble* const playable = GetPlayable(taskID);
  if (!playable || !mainTask) {
    DebugClass::DebugMessageWithColor("Cant Play This Animation Errror", "blue");
    return isPlaySuccess(false);
  }
  const auto complete = [=] {
    LastPlayed = {areaID, taskID};
    isPlaySuccess(true);
  };
  // A group answers for each of its members; the story must go on only once.
  const auto played = [=, this, delay = mainTask->MapObjectTask.DelayTimeToComplete,
                       heard = std::make_shared<bool>()](bool success) {
    if (std::exchange(*heard, true)) return;
    if (!success) {
      Log::Info("Animation Not Played..");
      return isPlaySuccess(false);
    }
    DebugClass::DebugMessageWithColor("Animation Play Success", "yellow");
    Tween::After(this, delay, complete).SetScaled();
  };
  playable->PlayAnimation(subTaskID, {this, played}, false);
}

IAreaAnimPlayble* MyMapTaskController::GetPlayable(int taskID) const {
  if (const auto* const group = AreaAnimationsController->AreaAnimInfo.Find(taskID)) return group->Get();
  const auto* const task = AreaAnimationsController->AreaTaskInfo.Find(taskID);
  return task ? task->Get() : nullptr;
}

std::vector<MyMapTask*> MyMapTaskController::GetTaskOfCurrentArea() const {
  std::vector<MyMapTask*> tasks;
  for (const auto& [id, group] : AreaAnimationsController->AreaAnimInfo) {
    if (group) tasks.insert(tasks.end(), group->TaskGroup.begin(), group->TaskGroup.end());
  }
  for (const auto& [id, task] : AreaAnimationsController->AreaTaskInfo) tasks.push_back(task);
  std::erase(tasks, nullptr);
  return tasks;
}

MyTaskDataSaveForArea* MyMapTaskController::GetDataSaveSystem() const {
  return AreaAnimationsController->GetSaveSystem();
}

void MyMapTaskController::SaveAreaData() const { GetDataSaveSystem()->SaveData(); }

void MyMapTaskController::SaveAreaData(MyTaskDataSaveForArea::States data) const {
  GetDataSaveSystem()->SaveData(std::move(data));
  for (MyMapTask* const task : GetTaskOfCurrentArea()) task->GenerateCurrentState();
}

Routine MapAreaTaskLoader::LoadArea() {
  const MyMapTaskController& controller = *MyMapTaskController::instance;
  for (MyMapTask* const task : controller.GetTaskOfCurrentArea()) task->LoadObjectInMap(controller.GetDataSaveSystem());
  co_await NextFrame();
}
