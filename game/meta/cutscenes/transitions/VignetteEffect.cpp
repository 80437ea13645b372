/*
 * Registers the vignette command and describes the fields of its data by name.
 */
#include "game/meta/cutscenes/transitions/VignetteEffect.h"

REGISTER(VignetteEffect);

void VignetteEffect::VignetteEffectData::Describe(Description<VignetteEffectData>& type) {
  using Data = VignetteEffectData;
  // Each string repeats the name of its member. A member added to the struct needs a line here
  // too, or the description won't include it.
  type.Field("isShow", &Data::isShow)
      .Field("intensity", &Data::intensity)
      .Field("smoothness", &Data::smoothness)
      .Field("scaleMultiplier", &Data::scaleMultiplier)
      .Field("rotationZ", &Data::rotationZ)
      .Field("offsetX", &Data::offsetX)
      .Field("offsetY", &Data::offsetY)
      .Field("stretchX", &Data::stretchX)
      .Field("stretchY", &Data::stretchY)
      .Field("canFollow", &Data::canFollow)
      .Field("objToFollowName", &Data::objToFollowName);
}
