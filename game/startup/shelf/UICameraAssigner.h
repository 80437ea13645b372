#pragma once

#include "engine/objects/Component.h"

// Whenever it is enabled it hangs its canvas on the camera of the object "UI_Camera", if there is one.
class UICameraAssigner final : public Component {
 public:
  void AssignUICamera();

  void OnEnabled() override { AssignUICamera(); }
};
