#pragma once

#include "engine/objects/Component.h"

class IAreaAnimPlayble;
class MyMapTask;

// Lets a developer try out the states of a map task, which is a thing in the manor that changes during the story.
// `Task` is the map task, and `Index` the state.
class TestAnimations final : public Component {
 public:
  static void Describe(Description<TestAnimations>& type);

  // Changes to the state with its animation, and saves the states of the whole area.
  void PlayState();
  // Creates the objects of the map task again, and then changes to the state `Index` with its animation. Doesn't save
  // the state.
  void PlayGiven();
  MyMapTask* GetTask() const;

  int Index = 0;
  Ref<GameObject> Task;

 private:
  IAreaAnimPlayble* FindPlayable() const;
};
