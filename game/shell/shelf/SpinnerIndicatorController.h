#pragma once

#include "engine/objects/Component.h"

// Marks the turning part of a busy indicator; a clip or a RotateAround turns it.
class SpinnerIndicatorController final : public Component {
 public:
  static void Describe(Description<SpinnerIndicatorController>& type);

  // For clips that name it; it changes nothing.
  void RotateIndicator() {}

  Ref<GameObject> RotateObject;
};
