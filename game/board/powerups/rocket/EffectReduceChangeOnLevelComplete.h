#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Thins a rocket out when a level's ending fires many of them.
class EffectReduceChangeOnLevelComplete final : public Component {
 public:
  static void Describe(Description<EffectReduceChangeOnLevelComplete>& type);
  void RemoveParticle();

  std::vector<Ref<GameObject>> ParticleTrails;
};
