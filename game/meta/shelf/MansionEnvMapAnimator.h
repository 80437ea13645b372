#pragma once

#include "engine/objects/Component.h"

// Turns the surroundings that the text on its object mirrors: the angles are the look's "_EnvMatrix.x", ".y" and ".z".
class MansionEnvMapAnimator final : public Component {
 public:
  static void Describe(Description<MansionEnvMapAnimator>& type);

  void OnUpdate() override;

 private:
  // Degrees a second.
  Vec3 RotationSpeeds;
};
