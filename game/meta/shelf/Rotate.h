#pragma once

#include "engine/objects/Component.h"

// Spins its object around the y axis.
class Rotate final : public Component {
 public:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kDegreesPerSecond = 100;

  Vec3 angle;
};
