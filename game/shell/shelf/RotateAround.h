#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Turns its object around one of the world's axes, without end.
class RotateAround final : public Component {
 public:
  NAMED_ENUM_IN_CLASS(RotationAxis, X = 0, Y = 1, Z = 2);
  NAMED_ENUM_IN_CLASS(RotationAnimationType, UnscaledDeltaTime = 0, DeltaTime = 1);

  static void Describe(Description<RotateAround>& type);

  void OnEnabled() override;
  void OnUpdate() override;

 private:
  RotationAxis rotationAxis = RotationAxis::X;
  RotationAnimationType rotationAnimationType = RotationAnimationType::UnscaledDeltaTime;
  // In degrees per second.
  float rotationSpeed = 0;
  Vec3 angle;
};
