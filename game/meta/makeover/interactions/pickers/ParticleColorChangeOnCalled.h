#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Particles;

// Sets the colour of particle effects to the `particleColor` of the picked option, each time it is enabled.
class ParticleColorChangeOnCalled final : public Component {
 public:
  static void Describe(Description<ParticleColorChangeOnCalled>& type);

  void OnEnabled() override;

 private:
  std::vector<Ref<Particles>> particleSystems;
};
