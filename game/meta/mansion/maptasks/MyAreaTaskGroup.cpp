/*
 * Passes each call on to the members of a group in list order, so that several things of a room
 * change as one. The next state is worked out from the first member's saved state.
 */
#include "game/meta/mansion/maptasks/MyAreaTaskGroup.h"

#include "engine/objects/GameObject.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"

REGISTER(MyAreaTaskGroup);

void MyAreaTaskGroup::Describe(Description<MyAreaTaskGroup>& type) {
  type.Field("TaskGroup", &MyAreaTaskGroup::TaskGroup);
}

MyMapTask* MyAreaTaskGroup::GetTask() { return TaskGroup.empty() ? nullptr : TaskGroup.front().Get(); }

void MyAreaTaskGroup::PlayAnimation(int /*stateIndex*/, Callback<bool> isPlaySuccess, bool Save) {
  const MyMapTask* const first = GetTask();
  const auto* const store = first ? first->Object().GetAbove<MyTaskDataSaveForArea>() : nullptr;
  if (!store) return isPlaySuccess(false);
  // Must be read before the loop, because playing a member stores its new state. With 2 saved,
  // each member gets 3. Read again after the first member has played, it would give 4.
  const int next = store->GetValueFor(first->DatabaseKey) + 1;
  for (const Ref<MyMapTask>& task : TaskGroup) task->PlayAnimation(next, isPlaySuccess, Save);
}

void MyAreaTaskGroup::PlayGiven(int index) {
  for (const Ref<MyMapTask>& task : TaskGroup) task->PlayGiven(index);
}

void MyAreaTaskGroup::PlayTempAnimation(int index) {
  for (const Ref<MyMapTask>& task : TaskGroup) task->PlayTempAnimation(index);
}

void MyAreaTaskGroup::GenerateTempStateOnDemand(int index, bool ForAnimation) {
  for (const Ref<MyMapTask>& task : TaskGroup) task->GenerateTempStateOnDemand(index, ForAnimation);
}

void MyAreaTaskGroup::ClearRunningAnimation() {
  for (const Ref<MyMapTask>& task : TaskGroup) task->ClearRunningAnimation();
}
