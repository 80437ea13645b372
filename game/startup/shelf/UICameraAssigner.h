#pragma once

#include "engine/objects/Component.h"

// Connects the canvas of its object to the camera of the object "UI_Camera", each time this component is enabled.
class UICameraAssigner final : public Component {
 public:
  void AssignUICamera();

  void OnEnabled() override { AssignUICamera(); }
};
