/*
 * Plays one state of a chosen map task on request. Both play calls go through FindPlayable, which
 * logs a message and gives null if no usable task is set, so they then do nothing.
 */
#include "game/devtools/shelf/TestAnimations.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"

REGISTER(TestAnimations);

void TestAnimations::Describe(Description<TestAnimations>& type) {
  type.Field("Index", &TestAnimations::Index)
      .Field("Task", &TestAnimations::Task)
      .Call("PlayState", &TestAnimations::PlayState)
      .Call("PlayGiven", &TestAnimations::PlayGiven);
}

IAreaAnimPlayble* TestAnimations::FindPlayable() const {
  // Null has two causes: no object is set, or the object has no IAreaAnimPlayble.
  IAreaAnimPlayble* const playable = Task ? Task->Get<IAreaAnimPlayble>() : nullptr;
  if (!playable) Log::Info("Please assign valid task...to ", Object().Name());
  return playable;
}

void TestAnimations::PlayState() {
  IAreaAnimPlayble* const playable = FindPlayable();
  if (!playable) return;
  playable->PlayAnimation(Index, {}, false);
  // Without a task or a save system the animation still plays, but nothing is saved.
  if (const MyMapTask* const task = playable->GetTask(); task && task->DataSaveSystem) task->DataSaveSystem->SaveData();
}

void TestAnimations::PlayGiven() {
  if (IAreaAnimPlayble* const playable = FindPlayable()) playable->PlayGiven(Index);
}

MyMapTask* TestAnimations::GetTask() const { return Task ? Task->Get<MyMapTask>() : nullptr; }
