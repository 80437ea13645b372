/*
 * Waits for a set time or for particles to die out, then destroys its object and raises
 * OnComplete.
 */
#include "game/meta/shelf/MansionDestroyAfterParticleEmitComplete.h"

#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(MansionDestroyAfterParticleEmitComplete);

void MansionDestroyAfterParticleEmitComplete::Describe(Description<MansionDestroyAfterParticleEmitComplete>& type) {
  using Self = MansionDestroyAfterParticleEmitComplete;
  type.Field("_duration", &Self::_duration).Call("SetDuration", &Self::SetDuration);
}

void MansionDestroyAfterParticleEmitComplete::OnCreated() { _ps = Object().GetFirstBelow<Particles>(); }

void MansionDestroyAfterParticleEmitComplete::OnUpdate() {
  // With a duration above 0 only the played time counts. Otherwise the particles decide, and if
  // none were found the wait ends in the first update.
  if (_duration > 0 ? _playTime < _duration : _ps && _ps->IsAlive()) {
    _playTime += Clock::Delta();
    return;
  }
  Object().Destroy();
  OnComplete();
}
