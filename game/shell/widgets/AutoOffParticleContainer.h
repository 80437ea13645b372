#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Switches effects off after a while.
class AutoOffParticleContainer final : public Component {
 public:
  static void Describe(Description<AutoOffParticleContainer>& type);

  // Duration seconds from now.
  void TurnOffAllParticles();

  void OnEnabled() override;

  std::vector<Ref<GameObject>> AllParticles;
  float Duration = 0;

 private:
  bool _onEnableCall = false;
};
