/*
 * Tints a list of particle effects whenever the component is enabled, so a colour picked in
 * between is used the next time.
 */
#include "game/meta/makeover/interactions/pickers/ParticleColorChangeOnCalled.h"

#include "engine/draw/Particles.h"
#include "game/meta/makeover/interactions/PickedChoice.h"

REGISTER(ParticleColorChangeOnCalled);

void ParticleColorChangeOnCalled::Describe(Description<ParticleColorChangeOnCalled>& type) {
  type.Field("particleSystems", &ParticleColorChangeOnCalled::particleSystems);
}

void ParticleColorChangeOnCalled::OnEnabled() {
  for (Particles* const burst : particleSystems) {
    // Entries left empty in the data are passed over.
    if (burst) burst->SetTint(PickedChoice::Get().particleColor, false);
  }
}
