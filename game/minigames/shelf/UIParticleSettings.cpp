/*
 * Gives each member of the particle settings a name in the type description.
 */
#include "game/minigames/shelf/UIParticleSettings.h"

namespace tilematch {

void UIParticleSettings::Describe(Description<UIParticleSettings>& type) {
  using Self = UIParticleSettings;
  // Each string equals the name of its member. A new member needs its own entry here, or the
  // description won't know about it. The elements of `bursts` have a Describe of their own, so
  // their fields aren't listed here.
  type.Field("uiParticleTemplate", &Self::uiParticleTemplate)
      .Field("sprite", &Self::sprite)
      .Field("playOnAwake", &Self::playOnAwake)
      .Field("startDelay", &Self::startDelay)
      .Field("startSize", &Self::startSize)
      .Field("startDuoColor", &Self::startDuoColor)
      .Field("gravityModifier", &Self::gravityModifier)
      .Field("shape", &Self::shape)
      .Field("circleRadius", &Self::circleRadius)
      .Field("rectSize", &Self::rectSize)
      .Field("spherizeDirection", &Self::spherizeDirection)
      .Field("lifetime", &Self::lifetime)
      .Field("emissionPerSecond", &Self::emissionPerSecond)
      .Field("bursts", &Self::bursts)
      .Field("angle", &Self::angle)
      .Field("speed3d", &Self::speed3d)
      .Field("speed", &Self::speed)
      .Field("speed3dValues", &Self::speed3dValues)
      .Field("scaleCurve", &Self::scaleCurve)
      .Field("rotationOverLifetime", &Self::rotationOverLifetime)
      .Field("angularSpeed", &Self::angularSpeed)
      .Field("colorOverLifetime", &Self::colorOverLifetime)
      .Field("colorOverLifetimeGradient", &Self::colorOverLifetimeGradient);
}

}  // namespace tilematch
