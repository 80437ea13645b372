#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Switches off the trails of an effect. Rockets use this at the end of a won level, when many of them fly at the same
// time.
class EffectReduceChangeOnLevelComplete final : public Component {
 public:
  static void Describe(Description<EffectReduceChangeOnLevelComplete>& type);

  void RemoveParticle();

 private:
  std::vector<Ref<GameObject>> ParticleTrails;
};
