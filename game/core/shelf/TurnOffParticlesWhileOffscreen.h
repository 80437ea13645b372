#pragma once

#include "engine/objects/Component.h"

class Particles;

// Pauses a particle effect while no camera sees its object.
class TurnOffParticlesWhileOffscreen final : public Component {
 public:
  static void Describe(Description<TurnOffParticlesWhileOffscreen>& type);

  void OnEnabled() override;
  void OnSeen(bool onScreen) override;

  // The effect on this object, unless another one is named.
  Ref<Particles> particleSystem;
};
