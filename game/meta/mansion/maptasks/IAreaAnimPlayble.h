#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Description.h"

class GameObject;
class MyMapTask;

// A thing of the room that has states, or several that change together.
class IAreaAnimPlayble {
 public:
  // As a state's index: the one after the saved one.
  static constexpr int kNextState = -2;

  virtual ~IAreaAnimPlayble() = default;

  // Enters the state with its clip. It is always stored, whatever `Save` says.
  virtual void PlayAnimation(int stateIndex, Callback<bool> isPlaySuccess, bool Save) = 0;
  // The one that stands for it.
  virtual MyMapTask* GetTask() = 0;
  // Builds it anew and then plays that state without storing it.
  virtual void PlayGiven(int index) = 0;
};

// A main task, and the object that has its MyMapTask or MyAreaTaskGroup.
struct AreaTasks {
  static void Describe(Description<AreaTasks>& type);

  int TaskID = 0;
  Ref<GameObject> Playable;
};
