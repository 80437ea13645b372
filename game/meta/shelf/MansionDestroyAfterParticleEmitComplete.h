#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Particles;

// Destroys its object after a duration, or without one when the particles have died.
class MansionDestroyAfterParticleEmitComplete final : public Component {
 public:
  static void Describe(Description<MansionDestroyAfterParticleEmitComplete>& type);

  void SetDuration(float duration) { _duration = duration; }

  void OnCreated() override;
  void OnUpdate() override;

  Callback<> OnComplete;

 private:
  Ref<Particles> _ps;
  float _duration = 0;
  float _playTime = 0;
};
