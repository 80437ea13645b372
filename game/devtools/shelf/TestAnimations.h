#pragma once

#include "engine/objects/Component.h"

class IAreaAnimPlayble;
class MyMapTask;

// Lets a developer play the state `Index` of a map task by hand.
class TestAnimations final : public Component {
 public:
  static void Describe(Description<TestAnimations>& type);

  // With its animation; then the area's states are saved.
  void PlayState();
  // Built anew, and without storing it.
  void PlayGiven();
  MyMapTask* GetTask() const;

  int Index = 0;
  Ref<GameObject> Task;

 private:
  IAreaAnimPlayble* FindPlayable() const;
};
