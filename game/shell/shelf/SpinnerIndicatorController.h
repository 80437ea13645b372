#pragma once

#include "engine/objects/Component.h"

// Knows the part of a loading sign that turns. It doesn't turn that part itself: an animation clip or the component
// RotateAround does.
class SpinnerIndicatorController final : public Component {
 public:
  static void Describe(Description<SpinnerIndicatorController>& type);

  // Does nothing. It exists because animation clips may call it.
  void RotateIndicator() {}

  Ref<GameObject> RotateObject;
};
