#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Deactivates particle effects after some time.
class AutoOffParticleContainer final : public Component {
 public:
  static void Describe(Description<AutoOffParticleContainer>& type);

  // Deactivates all effects after `Duration` seconds.
  void TurnOffAllParticles();

  void OnEnabled() override;

  std::vector<Ref<GameObject>> AllParticles;
  float Duration = 0;

 private:
  bool _onEnableCall = false;
};
