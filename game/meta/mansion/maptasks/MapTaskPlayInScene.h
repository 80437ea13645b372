#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Animator;
class MyMapTask;
class MyTaskDataSaveForArea;

// Something that happens once to a thing of the room, such as a lamp that breaks. From then on its after-look stands in
// the place of the thing's own states, or beside them when it names no thing.
class MapTaskPlayInScene final : public Component {
 public:
  static void Describe(Description<MapTaskPlayInScene>& type);

  // Answers after the length of the clip, in real time; it counts as played at once.
  void PlayAnimation(Callback<> PlayCall);
  void CheckForItemState();
  void TurnOffOriginalTask();
  void GenerateIdleState();
  // For authors.
  void SetKey();
  void DeleteExistingKey();

  void OnStart() override { CheckForItemState(); }

 private:
  // The room's own states, which the player's other devices get too.
  MyTaskDataSaveForArea* RoomStates() const;
  bool HasPlayed() const;

  // The look's key in the store, and among the room's states.
  std::string TempSaveString;
  Ref<MyMapTask> MapTask;
  Ref<GameObject> IdleState;
  // The clip is the start state of the animator's set.
  Ref<Animator> MyAnim;
  Ref<GameObject> Holder;
};
