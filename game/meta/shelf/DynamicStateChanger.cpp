/*
 * Copies `TargetIndex` into the map task above each time the object is enabled, so the state
 * enabled last wins. Without such a task nothing happens.
 */
#include "game/meta/shelf/DynamicStateChanger.h"

#include "engine/objects/GameObject.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"

REGISTER(DynamicStateChanger);

void DynamicStateChanger::Describe(Description<DynamicStateChanger>& type) {
  type.Field("TargetIndex", &DynamicStateChanger::TargetIndex);
}

void DynamicStateChanger::OnEnabled() {
  if (MyMapTask* const task = Object().GetAbove<MyMapTask>()) task->GeneratedIndex = TargetIndex;
}
