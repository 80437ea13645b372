#pragma once

#include "engine/objects/Component.h"

class Particles;

// Freezes an effect while no camera sees its object.
class TurnOffParticlesWhileOffscreen final : public Component {
 public:
  static void Describe(Description<TurnOffParticlesWhileOffscreen>& type);

  void OnEnabled() override;
  void OnSeen(bool onScreen) override;

  // The particles of this object unless others are named.
  Ref<Particles> particleSystem;
};
