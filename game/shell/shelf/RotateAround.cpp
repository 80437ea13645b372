/*
 * Takes a copy of the object's angles in OnEnabled, advances one of them on each update and writes
 * all three back. Turns that other code makes in between are therefore overwritten.
 */
#include "game/shell/shelf/RotateAround.h"

#include <cmath>

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(RotateAround);

void RotateAround::Describe(Description<RotateAround>& type) {
  type.Field("rotationAxis", &RotateAround::rotationAxis)
      .Field("rotationAnimationType", &RotateAround::rotationAnimationType)
      .Field("rotationSpeed", &RotateAround::rotationSpeed);
}

void RotateAround::OnEnabled() { angle = Object().Angles(); }

void RotateAround::OnUpdate() {
  const float seconds =
      rotationAnimationType == RotationAnimationType::DeltaTime ? Clock::Delta() : Clock::UnscaledDelta();
  float& degrees = rotationAxis == RotationAxis::X ? angle.x : rotationAxis == RotationAxis::Y ? angle.y : angle.z;
  // Keeps the number small, so that it doesn't lose precision over time: 350 + 20 becomes 10. fmod
  // keeps the sign, so a negative speed counts from 0 down towards -360.
  degrees = std::fmod(degrees + rotationSpeed * seconds, 360.0f);
  Object().SetAngles(angle);
}
