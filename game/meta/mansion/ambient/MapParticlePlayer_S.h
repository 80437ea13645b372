#pragma once

#include "game/meta/mansion/ambient/MapParticleProvider.h"

// Changes the settings of one particle burst. Fields that are zero keep the template's value.
struct ParticleSetData {
  static void Describe(Description<ParticleSetData>& type);

  void ApplyTo(Particles& particles) const;

  float startDelay = 0;
  float StartLifetime = 0;
  Vec3 ThreeDSize;
  Vec3 ShapeScale;
  Vec3 ShapeRotation;
};

// Plays one of the effects of MapParticleProvider at the place of `TransfomTemplate`, or at its own place if that is
// null.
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
