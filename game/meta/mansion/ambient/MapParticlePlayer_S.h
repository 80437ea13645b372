#pragma once

#include "game/meta/mansion/ambient/MapParticleProvider.h"

// Changes to one burst of an effect; what is zero stays as the template has it.
struct ParticleSetData {
  static void Describe(Description<ParticleSetData>& type);

  void ApplyTo(Particles& particles) const;

  float startDelay = 0;
  float StartLifetime = 0;
  Vec3 ThreeDSize;
  Vec3 ShapeScale;
  Vec3 ShapeRotation;
};

// Plays one of the shared effects at an authored place; without `TransfomTemplate`, at its own.
class MapParticlePlayer_S final : public Component {
 public:
  static void Describe(Description<MapParticlePlayer_S>& type);

  void GetAndPlayParticle();

 private:
  void SetObjectToGivenTransform(GameObject& particleClone) const;
  void SetParticlesProperties(const MapObjectParticles& particleClone) const;

  ParticleType particleType{};
  bool KeepAttachedToParent = false;
  Ref<GameObject> Parent;
  Ref<GameObject> TransfomTemplate;
  bool IsSetProperties = false;
  ParticleSetData MainParticleData;
  std::vector<ParticleSetData> SubParticleData;
};
