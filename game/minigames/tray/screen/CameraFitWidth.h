#pragma once

#include "engine/objects/Component.h"

// Keeps the width of the view; a screen on which that would cut the game off sees more.
class CameraFitWidth final : public Component {
 public:
  static void Describe(Description<CameraFitWidth>& type);

  void OnCreated() override;

 private:
  void Fit();

  float initialSize = 11.04f;
  float targetAspect = 0.56201977f;
  // In world units.
  Vec2 leastView;
};
