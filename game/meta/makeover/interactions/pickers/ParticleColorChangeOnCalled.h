#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Particles;

// Whenever it is enabled, tints bursts with the `particleColor` of the picked choice.
class ParticleColorChangeOnCalled final : public Component {
 public:
  static void Describe(Description<ParticleColorChangeOnCalled>& type);

  void OnEnabled() override;

 private:
  std::vector<Ref<Particles>> particleSystems;
};
