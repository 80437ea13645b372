#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class Particles;
class Template;

NAMED_ENUM(ParticleType, BaseSmokeParticle, CompleteParticle, DustRemoveParticle, DustRemoveParticle_2,
           WhiteStartParticle, GlowOnlyParticle, DustySmoke);

// Belongs on the root of an effect's template, and names the effect's particles.
class MapObjectParticles final : public Component {
 public:
  static void Describe(Description<MapObjectParticles>& type);

  Ref<Particles> MainParticleSystem;
  std::vector<Ref<Particles>> SubParticleSystems;
};

// Holds the templates of the effects that the room's objects share.
class MapParticleProvider final : public Component {
 public:
  struct ParticleData {
    static void Describe(Description<ParticleData>& type);

    ::ParticleType ParticleType{};
    std::shared_ptr<const Template> ThisParticleType;
  };

  static inline Ref<MapParticleProvider> Instance;

  static void Describe(Description<MapParticleProvider>& type);

  // Returns null if the list has no effect of this type.
  std::shared_ptr<const Template> GetParticle(ParticleType particleType) const;

  void OnCreated() override;

 private:
  std::vector<ParticleData> AllParticlesCopy;
};
