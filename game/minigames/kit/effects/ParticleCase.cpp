/*
 * Controls one effect that plays on a pooled particle system. The constructor resets the system,
 * and the setters return the case itself so that calls can be chained. The owner asks
 * IsForceDisabledRequired whether the effect should end early, and calls OnDisable once to put it
 * away.
 */
#include "game/minigames/kit/effects/ParticleCase.h"

#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/minigames/kit/pool/PoolManager.h"

namespace tilematch {

void Particle::Describe(Description<Particle>& type) {
  type.Field("particleName", &Particle::particleName)
      .Field("particleTemplate", &Particle::particleTemplate)
      .Field("specialBehaviour", &Particle::specialBehaviour);
}

ParticleCase::ParticleCase(Particles& system, bool specialBehaviour, bool isDelayed) : particleSystem(&system) {
  // A pooled copy may still hold particles from its last use, so it is emptied before it plays
  // again. A delayed effect stays stopped, and its creator has to call Play later.
  system.Stop();
  system.Clear();
  if (!isDelayed) system.Play();
  if (specialBehaviour) particleBehaviour = system.Object().Get<ParticleBehaviour>();
  if (particleBehaviour) particleBehaviour->OnParticleActivated();
}

ParticleCase& ParticleCase::SetPosition(Vec3 position) {
  particleSystem->Object().SetPosition(position);
  return *this;
}

ParticleCase& ParticleCase::SetScale(Vec3 scale) {
  particleSystem->Object().SetLocalScale(scale);
  return *this;
}

ParticleCase& ParticleCase::SetRotation(Vec3 angles) {
  particleSystem->Object().SetLocalAngles(angles);
  return *this;
}

ParticleCase& ParticleCase::SetDuration(float duration) {
  // This is a moment on the clock, counted from this call: at time 12, a duration of 3 ends the
  // effect once the clock is past 15.
  disableTime = Clock::Now() + duration;
  return *this;
}

ParticleCase& ParticleCase::SetTarget(GameObject& followTarget, Vec3 localPosition) {
  // The parent is set first, because the local position is measured from it.
  particleSystem->Object().SetParent(&followTarget);
  particleSystem->Object().SetLocalPosition(localPosition);
  return *this;
}

void ParticleCase::ForceDisable(bool clear) {
  forceDisable = true;
  particleSystem->Stop();
  if (clear) particleSystem->Clear();
}

bool ParticleCase::IsForceDisabledRequired() const {
  return forceDisable || (disableTime && Clock::Now() > *disableTime);
}

void ParticleCase::OnDisable() {
  if (!particleSystem) return;
  // This undoes SetTarget, so the idle copy no longer hangs on the object it followed.
  particleSystem->Object().SetParent(PoolManager::ObjectsContainer());
  particleSystem->Stop();
  particleSystem->Object().SetActive(false);
  if (particleBehaviour) particleBehaviour->OnParticleDisabled();
}

}  // namespace tilematch
