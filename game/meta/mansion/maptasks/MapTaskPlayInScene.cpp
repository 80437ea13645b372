/*
 * Plays an animation in place of a map task's object and remembers under TempSaveString that it
 * has been played. PlayAnimation does this live, and CheckForItemState later restores the changed
 * look without the clip. The mark is kept in Preferences and also in the room's saved states, if
 * there are any above this object.
 */
#include "game/meta/mansion/maptasks/MapTaskPlayInScene.h"

#include "engine/files/Preferences.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipSet.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"

REGISTER(MapTaskPlayInScene);

void MapTaskPlayInScene::Describe(Description<MapTaskPlayInScene>& type) {
  type.Field("TempSaveString", &MapTaskPlayInScene::TempSaveString)
      .Field("MapTask", &MapTaskPlayInScene::MapTask)
      .Field("IdleState", &MapTaskPlayInScene::IdleState)
      .Field("MyAnim", &MapTaskPlayInScene::MyAnim)
      .Field("Holder", &MapTaskPlayInScene::Holder)
      .Call("SetKey", &MapTaskPlayInScene::SetKey)
      .Call("DeleteExistingKey", &MapTaskPlayInScene::DeleteExistingKey);
}

void MapTaskPlayInScene::PlayAnimation(Callback<> PlayCall) {
  TurnOffOriginalTask();
  const std::string clip = MyAnim->Clips() ? MyAnim->Clips()->start : "";
  MyAnim->SetEnabled(true);
  MyAnim->Play(clip);
  // The wait belongs to the caller, who must go on even if the room is destroyed first.
  Tween::After(Owner(PlayCall.Life()), MyAnim->ClipLength(clip), PlayCall);
  // Stored as soon as the clip starts, so leaving before its end still counts as played.
  SetKey();
}

void MapTaskPlayInScene::CheckForItemState() {
  if (!HasPlayed()) return;
  TurnOffOriginalTask();
  GenerateIdleState();
}

void MapTaskPlayInScene::TurnOffOriginalTask() {
  // The original is scaled to zero rather than deactivated, so its components stay active.
  // DeleteExistingKey brings it back with a scale of 1.
  if (MapTask) MapTask->MyTaskParent->SetLocalScale(0);
  Holder->SetActive(true);
}

void MapTaskPlayInScene::GenerateIdleState() { IdleState->SetActive(true); }

MyTaskDataSaveForArea* MapTaskPlayInScene::RoomStates() const { return Object().GetAbove<MyTaskDataSaveForArea>(); }

bool MapTaskPlayInScene::HasPlayed() const {
  // A mark in either store is enough, so DeleteExistingKey has to clear both.
  return Preferences::Has(TempSaveString) || (RoomStates() && RoomStates()->GetValueFor(TempSaveString) != 0);
}

void MapTaskPlayInScene::SetKey() {
  Preferences::SetInt(TempSaveString, 1);
  if (RoomStates()) RoomStates()->SetValueFor(TempSaveString, 1, true);
}

void MapTaskPlayInScene::DeleteExistingKey() {
  if (!HasPlayed()) return;
  Preferences::Delete(TempSaveString);
  // HasPlayed reads 0 as not played, so the room's entry can stay.
  if (RoomStates()) RoomStates()->SetValueFor(TempSaveString, 0, true);
  if (MapTask) MapTask->MyTaskParent->SetLocalScale(1);
  IdleState->SetActive(false);
  Holder->SetActive(false);
}
