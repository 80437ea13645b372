/*
 * Looks up the states of one decoration task through the episode's task holder, for use by derived
 * classes. AreTasksReady tells whether that holder has its data yet, while FindStates treats a
 * missing holder like a missing task.
 */
#include "game/meta/mansion/maptasks/MapGenerateBase.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

void MapGenerateBase::Describe(Description<MapGenerateBase>& type) {
  type.Field("MainTaskID", &MapGenerateBase::MainTaskID);
}

const EpisodeAllMainTaskHolder* MapGenerateBase::Tasks() const {
  // An episode above this object takes precedence over the global instance.
  const MakeoverEpisodeController* episode = Object().GetAbove<MakeoverEpisodeController>();
  if (!episode) episode = MakeoverEpisodeController::Instance;
  return episode ? episode->AllMainTasksHolder.Get() : nullptr;
}

bool MapGenerateBase::AreTasksReady() const { return Tasks() && Tasks()->IsDataReady; }

const MapObjectTasks* MapGenerateBase::FindStates() const {
  if (const MainTask* const task = Tasks() ? Tasks()->GetDecorationTaskByID(MainTaskID) : nullptr)
    return &task->MapObjectTask;
  Log::Error("MapGenerateBase::: GenerateScriptable:: Path::", MainTaskID, "::the episode has no such decoration task");
  return nullptr;
}
