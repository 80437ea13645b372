/*
 * Runs one routine for two kinds of objects: wait a random time, stop the effects, wait for the
 * last particles, then remove the object. The subclasses decide when the routine starts and
 * whether the object returns to the pool or is destroyed.
 */
#include "game/board/shelf/Match3ParticleDespawner.h"

#include <algorithm>

#include "engine/draw/Burst.h"
#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/time/Routine.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(Match3ParticleDespawner);
REGISTER(Match3ParticlesDestroyer);

void TimedParticles::Describe(Description<TimedParticles>& type) {
  type.Field("minDuration", &TimedParticles::minDuration).Field("maxDuration", &TimedParticles::maxDuration);
}

Routine TimedParticles::LiveOut() {
  for (const Particles* const effect : Object().GetBelow<Particles>()) {
    if (!effect->GetBurst()) continue;
    for (const Emitter& emitter : effect->GetBurst()->emitters) {
      // Emitters with lives of 1 to 2 and 0.5 to 3 seconds give 3, the longest that a particle can
      // last after the stop.
      m_MaxLifetime = std::max({m_MaxLifetime, emitter.life.least, emitter.life.most});
    }
  }
  co_await Seconds(Random::Range(minDuration, maxDuration));
  // The flag matters only once the random time is over. A Stop() after this wait has ended changes
  // nothing.
  co_await While([&] { return m_EarlyStop; });
  for (Particles* const effect : Object().GetBelow<Particles>()) effect->Stop(false);
  co_await Seconds(m_MaxLifetime);
  RemoveObject();
}

void Match3ParticleDespawner::OnEnabled() {
  for (Particles* const effect : Object().GetBelow<Particles>()) {
    // Effects with `playOnEnable` start by themselves.
    if (!effect->playOnEnable) effect->Play(false);
  }
  Run(LiveOut());
}

void Match3ParticleDespawner::RemoveObject() { GarbageBoy::DespawnThis(&Object()); }

void Match3ParticlesDestroyer::OnStart() { Run(LiveOut()); }

void Match3ParticlesDestroyer::RemoveObject() { Object().Destroy(); }
