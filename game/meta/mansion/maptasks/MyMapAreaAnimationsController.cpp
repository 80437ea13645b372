/*
 * Turns the area's list of tasks into two lookup tables by id when the object starts, one for
 * groups and one for single things. Until then a lookup finds nothing.
 */
#include "game/meta/mansion/maptasks/MyMapAreaAnimationsController.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/mansion/maptasks/MyAreaTaskGroup.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"

REGISTER(MyMapAreaAnimationsController);

void MyMapAreaAnimationsController::Describe(Description<MyMapAreaAnimationsController>& type) {
  type.Field("Area_Tasks", &MyMapAreaAnimationsController::Area_Tasks);
}

MyTaskDataSaveForArea* MyMapAreaAnimationsController::GetSaveSystem() const {
  return Object().Get<MyTaskDataSaveForArea>();
}

void MyMapAreaAnimationsController::OnStart() {
  for (const auto& [id, playable] : Area_Tasks) {
    if (!playable) {
      DebugClass::DebugErrorMessage("Task is nulll......");
      continue;
    }
    // The two tables are filled independently. An object with both components enters both under
    // the same id, and MyMapTaskController::GetPlayable then prefers the group.
    if (auto* const group = playable->Get<MyAreaTaskGroup>(); group && !AreaAnimInfo.contains(id))
      AreaAnimInfo[id] = group;
    if (auto* const task = playable->Get<MyMapTask>(); task && !AreaTaskInfo.contains(id)) AreaTaskInfo[id] = task;
  }
}
