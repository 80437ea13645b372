/*
 * Raises the progress bar at the start, then waits for ExecuteInstant to complete the part. A skip
 * goes through the same method, so both ways send the same progress event.
 */
#include "game/meta/makeover/interactions/kinds/TaskCompleteAfterPerformAction.h"

#include "game/core/services/GameDelegates.h"

REGISTER(TaskCompleteAfterPerformAction);

void TaskCompleteAfterPerformAction::Describe(Description<TaskCompleteAfterPerformAction>& type) {
  type.Base<BaseInteractableTaskController>().Call("ExecuteInstant", &TaskCompleteAfterPerformAction::ExecuteInstant);
}

void TaskCompleteAfterPerformAction::Init() { GameDelegates::Raise_OnShowSpineAnimationProgressBar(); }

void TaskCompleteAfterPerformAction::Skip(Callback<> continueSkip) {
  SkipSoon({this, &TaskCompleteAfterPerformAction::ExecuteInstant}, std::move(continueSkip));
}

void TaskCompleteAfterPerformAction::ExecuteInstant() {
  // The count goes out negated: 3 is raised as -3.
  GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(-float(MyProgressCount));
  Complete();
}
