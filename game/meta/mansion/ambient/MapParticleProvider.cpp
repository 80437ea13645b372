/*
 * Finds an effect's template by its type in a list that is set up as data, so that objects can
 * share effects and name only the type. MapParticlePlayer_S reaches the list through Instance and
 * spawns the template itself.
 */
#include "game/meta/mansion/ambient/MapParticleProvider.h"

#include <algorithm>

#include "engine/draw/Particles.h"
#include "engine/files/Assets.h"
#include "engine/objects/Template.h"

REGISTER(MapObjectParticles);
REGISTER(MapParticleProvider);

void MapObjectParticles::Describe(Description<MapObjectParticles>& type) {
  type.Field("MainParticleSystem", &MapObjectParticles::MainParticleSystem)
      .Field("SubParticleSystems", &MapObjectParticles::SubParticleSystems);
}

void MapParticleProvider::ParticleData::Describe(Description<ParticleData>& type) {
  type.Field("ParticleType", &ParticleData::ParticleType).Field("ThisParticleType", &ParticleData::ThisParticleType);
}

void MapParticleProvider::Describe(Description<MapParticleProvider>& type) {
  type.Field("AllParticlesCopy", &MapParticleProvider::AllParticlesCopy);
}

void MapParticleProvider::OnCreated() {
  // The first provider keeps the role. A later one neither replaces it nor is destroyed.
  if (!Instance) Instance = this;
}

std::shared_ptr<const Template> MapParticleProvider::GetParticle(ParticleType particleType) const {
  // The first match wins, so a second entry of the same type would never be used.
  const auto found = std::ranges::find(AllParticlesCopy, particleType, &ParticleData::ParticleType);
  return found == AllParticlesCopy.end() ? nullptr : found->ThisParticleType;
}
