/*
 * Compares the highest finished quest id with `taskNumber` and hides the object once it is
 * reached. The check runs whenever the component is enabled, and after OnStart also on a click on
 * play and when a new area is loaded.
 */
#include "game/meta/shelf/CheckTaskCompleteAfterOnOff.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/quests/story/QuestTaskController.h"

REGISTER(CheckTaskCompleteAfterOnOff);

void CheckTaskCompleteAfterOnOff::Describe(Description<CheckTaskCompleteAfterOnOff>& type) {
  type.Field("taskNumber", &CheckTaskCompleteAfterOnOff::taskNumber)
      .Field("offObject", &CheckTaskCompleteAfterOnOff::offObject);
}

int CheckTaskCompleteAfterOnOff::GetTotalCompletedTaskID() {
  return QuestTaskController::Instance ? QuestTaskController::Instance->GetTotalCompletedTaskID() : 0;
}

void CheckTaskCompleteAfterOnOff::OnStart() {
  GameDelegates::onplayBtnClicked.Add(this, &CheckTaskCompleteAfterOnOff::CheckCharaterHideOrShow);
  GameDelegates::NewAreaLoaded.Add(this, &CheckTaskCompleteAfterOnOff::OnNewAreaLoad);
}

void CheckTaskCompleteAfterOnOff::CheckCharaterHideOrShow() {
  // With `taskNumber` 12, the ids 12 and 15 hide the object, while 11 leaves it as it is.
  if (offObject && GetTotalCompletedTaskID() >= taskNumber) offObject->SetActive(false);
}
