#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Particles;

// Destroys its object after `_duration` seconds. If that is 0, does so when the particles are gone.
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
