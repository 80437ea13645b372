/*
 * Works out the text's three angles from the clock in each update instead of adding to them, so no
 * angle has to be stored.
 */
#include "game/meta/shelf/MansionEnvMapAnimator.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"

REGISTER(MansionEnvMapAnimator);

void MansionEnvMapAnimator::Describe(Description<MansionEnvMapAnimator>& type) {
  type.Field("RotationSpeeds", &MansionEnvMapAnimator::RotationSpeeds);
}

void MansionEnvMapAnimator::OnUpdate() {
  Text* const text = Object().Get<Text>();
  if (!text) return;
  // At a speed of 30 the angle is 60 when the clock reads 2, and it isn't wrapped at 360.
  const Vec3 angles = RotationSpeeds * float(Clock::Now());
  text->SetLook("_EnvMatrix.x", angles.x);
  text->SetLook("_EnvMatrix.y", angles.y);
  text->SetLook("_EnvMatrix.z", angles.z);
}
