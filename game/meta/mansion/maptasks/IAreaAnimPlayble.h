#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Description.h"

class GameObject;
class MyMapTask;

// Something in the room with several states: a single thing (MyMapTask), or things that change together
// (MyAreaTaskGroup).
class IAreaAnimPlayble {
 public:
  // Pass this to PlayAnimation for the state that follows the saved one.
  static constexpr int kNextState = -2;

  virtual ~IAreaAnimPlayble() = default;

  // Changes to a state by playing its clip. Always stores the state; `Save` is ignored.
  virtual void PlayAnimation(int stateIndex, Callback<bool> isPlaySuccess, bool Save) = 0;
  // Returns the thing itself, or the first thing of a group.
  virtual MyMapTask* GetTask() = 0;
  // Creates the thing's objects again, and then plays the state's clip. Doesn't store the state.
  virtual void PlayGiven(int index) = 0;
};

// The id of a main task, and the object with the MyMapTask or MyAreaTaskGroup that shows it.
struct AreaTasks {
  static void Describe(Description<AreaTasks>& type);

  int TaskID = 0;
  Ref<GameObject> Playable;
};
