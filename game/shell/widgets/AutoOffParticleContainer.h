#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Deactivates particle effects `Duration` seconds after TurnOffAllParticles was called. If the template sets
// `_onEnableCall`, this also happens each time the component is enabled.
class AutoOffParticleContainer final : public Component {
 public:
  static void Describe(Description<AutoOffParticleContainer>& type);

  void TurnOffAllParticles();

  void OnEnabled() override;

  std::vector<Ref<GameObject>> AllParticles;
  float Duration = 0;

 private:
  bool _onEnableCall = false;
};
