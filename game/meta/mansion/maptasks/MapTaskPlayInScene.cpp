#include "game/meta/mansion/maptasks/MapTaskPlayInScene.h"

#include "engine/files/Preferences.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipSet.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"

REGISTER(MapTaskPlayInScene);
REGISTER(OnGoingTaskExitMapStateManage);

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
  // The caller's own, so that he goes on even if the room goes first.
  Tween::After(Owner(PlayCall.Life()), MyAnim->ClipLength(clip), PlayCall);
  SetKey();
}

void MapTaskPlayInScene::CheckForItemState() {
  if (!Preferences::Has(TempSaveString)) return;
  TurnOffOriginalTask();
  GenerateIdleState();
}

void MapTaskPlayInScene::TurnOffOriginalTask() {
  MapTask->MyTaskParent->SetLocalScale(0);
  Holder->SetActive(true);
}

void MapTaskPlayInScene::GenerateIdleState() { IdleState->SetActive(true); }

void MapTaskPlayInScene::SetKey() { Preferences::SetInt(TempSaveString, 1); }

void MapTaskPlayInScene::DeleteExistingKey() {
  if (!Preferences::Has(TempSaveString)) return;
  Preferences::Delete(TempSaveString);
  MapTask->MyTaskParent->SetLocalScale(1);
  IdleState->SetActive(false);
  Preferences::Save();
  Holder->SetActive(false);
}
