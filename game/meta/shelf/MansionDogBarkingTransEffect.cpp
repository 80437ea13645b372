/*
 * Spawns the effect at one of several places, using the number of the angle as an index into the
 * list of places.
 */
#include "game/meta/shelf/MansionDogBarkingTransEffect.h"

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"

REGISTER(MansionDogBarkingTransEffect);

void MansionDogBarkingTransEffect::Describe(Description<MansionDogBarkingTransEffect>& type) {
  using Self = MansionDogBarkingTransEffect;
  type.Field("_particleObject", &Self::_particleObject).Field("woofWoofParticle", &Self::woofWoofParticle);
}

void MansionDogBarkingTransEffect::Initialize(DogBarkingAngle dogBarkingAngle) {
  const size_t index = size_t(dogBarkingAngle);
  // The list may be shorter than the enum: with only four places, LeftBottom (4) shows nothing.
  if (!woofWoofParticle || index >= _particleObject.size()) return;
  woofWoofParticle->Spawn(_particleObject[index]).SetLocalPosition({});
}
