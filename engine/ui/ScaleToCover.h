#pragma once

#include "engine/objects/Component.h"

// Scales its widget and everything on it until it covers the canvas. Use this for a picture that is made of many parts.
class ScaleToCover final : public Component {
 public:
  void OnStart() override;
  void OnResized() override;
};
