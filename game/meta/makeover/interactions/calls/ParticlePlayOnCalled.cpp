/*
 * Each GenerateParticle call makes a new copy of the template under `parent`. The copy takes over
 * the position of this object, but its angles are reset.
 */
#include "game/meta/makeover/interactions/calls/ParticlePlayOnCalled.h"

REGISTER(ParticlePlayOnCalled);

void ParticlePlayOnCalled::Describe(Description<ParticlePlayOnCalled>& type) {
  type.Field("ParticleObject", &ParticlePlayOnCalled::ParticleObject)
      .Field("parent", &ParticlePlayOnCalled::parent)
      .Call("GenerateParticle", &ParticlePlayOnCalled::GenerateParticle);
}

void ParticlePlayOnCalled::GenerateParticle() {
  if (!ParticleObject) return;
  GameObject& copy = ParticleObject->Spawn(parent);
  copy.SetPosition(Object().Position());
  copy.SetAngles({});
}
