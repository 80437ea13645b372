#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Lets an effect go without its trails while a won level fires many at once. Field: ParticleTrails.
class EffectReduceChangeOnLevelComplete final : public Component {
 public:
  static void Describe(Description<EffectReduceChangeOnLevelComplete>& type);

  void RemoveParticle();

 private:
  std::vector<Ref<GameObject>> ParticleTrails;
};
