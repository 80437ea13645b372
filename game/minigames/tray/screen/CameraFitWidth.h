#pragma once

#include "engine/objects/Component.h"

// Shows the same width of the world on every screen. Shows more if a part of `leastView` would be cut off.
class CameraFitWidth final : public Component {
 public:
  static void Describe(Description<CameraFitWidth>& type);

  void OnCreated() override;

 private:
  void Fit();

  float initialSize = 11.04f;
  float targetAspect = 0.56201977f;
  // The part of the world that every screen must show, in world units.
  Vec2 leastView;
};
