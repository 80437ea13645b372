/*
 * Follows a sound with one routine, started whenever the object is enabled, and gives the object
 * back to the pool at the end.
 */
#include "game/board/core/sound/CandyAudioSourceDespawner.h"

#include "engine/audio/AudioSource.h"
#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(CandyAudioSourceDespawner);

void CandyAudioSourceDespawner::OnEnabled() {
  // A pooled object may have been stopped early in its last use, and the new sound must not
  // inherit that.
  m_EarlyStop = false;
  Run(DespawnWhenDone());
}

Routine CandyAudioSourceDespawner::DespawnWhenDone() {
  // Wait until the code that spawned the object has set its clip and started it.
  co_await NextFrame();
  const Ref<AudioSource> audioSource = Object().Get<AudioSource>();
  if (!audioSource || !audioSource->Clip()) co_return;
  const Ref<Particles> particles = Object().GetFirstBelow<Particles>();
  if (particles) particles->Play();
  co_await While([&] { return audioSource->IsPlaying() && !m_EarlyStop; });
  audioSource->Stop();
  if (particles) particles->Stop();
  // The particles already in the air may fade out before the object goes.
  co_await While([&] { return particles && particles->IsAlive(); });
  GarbageBoy::DespawnThis(&Object());
}
