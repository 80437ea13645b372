/*
 * Pauses an effect when its object leaves the view, and plays it when the object comes back.
 * OnEnabled looks for the effect, and OnSeen then uses it.
 */
#include "game/core/shelf/TurnOffParticlesWhileOffscreen.h"

#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"

REGISTER(TurnOffParticlesWhileOffscreen);

void TurnOffParticlesWhileOffscreen::Describe(Description<TurnOffParticlesWhileOffscreen>& type) {
  type.Field("particleSystem", &TurnOffParticlesWhileOffscreen::particleSystem);
}

void TurnOffParticlesWhileOffscreen::OnEnabled() {
  // An effect that was set before is kept.
  if (!particleSystem) particleSystem = Object().Get<Particles>();
}

void TurnOffParticlesWhileOffscreen::OnSeen(bool onScreen) {
  // Without an effect there is nothing to control, so this only reports the object's name.
  if (!particleSystem) return DebugClass::DebugErrorMessage("Remove This Script from", Object().Name());
  if (!onScreen) return particleSystem->Pause();
  // Don't play an effect that is running, because it would start over.
  if (particleSystem->IsPaused() || !particleSystem->IsEmitting()) particleSystem->Play();
}
