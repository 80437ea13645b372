#pragma once

#include "engine/objects/Component.h"

// Scales its widget, with all that is on it, until it covers the canvas. For a picture that is made of many parts.
class ScaleToCover final : public Component {
 public:
  void OnStart() override;
  void OnResized() override;
};
