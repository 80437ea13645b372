#pragma once

#include "engine/objects/Component.h"

class Particles;

// Freezes an effect while no camera sees its object.
class TurnOffParticlesWhileOffscreen final : public Component {
 public:
  static void Describe(Description<TurnOffParticlesWhileOffscreen>& type);

  void OnEnabled() override;
  void OnSeen(bool onScreen) override;

  // That of its own object unless another is named.
  Ref<Particles> particleSystem;
};
