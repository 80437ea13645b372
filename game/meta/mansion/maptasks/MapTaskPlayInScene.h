#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Animator;
class MyMapTask;
class MyTaskDataSaveForArea;

// Something that happens only once to a thing of the room: for example, a lamp breaks. From then on `Holder` and
// `IdleState` are shown instead of the thing (`MapTask`). If `MapTask` is null, they are shown in addition.
class MapTaskPlayInScene final : public Component {
 public:
  static void Describe(Description<MapTaskPlayInScene>& type);

  // Calls `PlayCall` when the clip's length has passed in real time. Stores at once that the animation has played.
  void PlayAnimation(Callback<> PlayCall);
  void CheckForItemState();
  void TurnOffOriginalTask();
  void GenerateIdleState();
  // For authors: note that the animation has played, or make it possible again.
  void SetKey();
  void DeleteExistingKey();

  void OnStart() override { CheckForItemState(); }

 private:
  // Returns the stored states of the room, which the player's other devices get too. Null if the object is in no room.
  MyTaskDataSaveForArea* RoomStates() const;
  bool HasPlayed() const;

  // The key under which the game notes that the animation has played, both on this device and in the room's states.
  std::string TempSaveString;
  Ref<MyMapTask> MapTask;
  Ref<GameObject> IdleState;
  // Plays the animation, which is the start state of its set of clips.
  Ref<Animator> MyAnim;
  Ref<GameObject> Holder;
};
