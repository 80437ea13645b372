#pragma once

#include "engine/objects/Component.h"

// Turns the reflections on the text of its object. Their angles are the text's look values "_EnvMatrix.x",
// "_EnvMatrix.y" and "_EnvMatrix.z".
class MansionEnvMapAnimator final : public Component {
 public:
  static void Describe(Description<MansionEnvMapAnimator>& type);

  void OnUpdate() override;

 private:
  // Degrees per second.
  Vec3 RotationSpeeds;
};
