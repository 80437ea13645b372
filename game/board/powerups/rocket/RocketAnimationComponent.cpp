/*
 * Reports the flight of one half of a rocket in two sequences, one for hits and one for refilling.
 * Both go through Send, which notes the frame and the index, so that SendGradually can carry on at
 * the clip's pace and Flush can deliver the rest at once. SetDirection picks the picture,
 * FailRocket hides it without stopping the reports, and Reset prepares it for another flight.
 */
#include "game/board/powerups/rocket/RocketAnimationComponent.h"

#include "engine/draw/Particles.h"
#include "engine/draw/SpriteView.h"
#include "engine/draw/Trail.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/board/core/animation/EffectReduceChangeOnLevelComplete.h"
#include "game/shell/widgets/LCom_EffectLoad.h"

REGISTER(RocketAnimationComponent);

namespace {

constexpr int kLastIndex = 30;
constexpr int kMaxEffectsAtTheEnding = 5;

bool IsLevelEnding() { return LCom_EffectLoad::Instance && LCom_EffectLoad::Instance->IsLevelCompleted; }

}  // namespace

void RocketAnimationComponent::Describe(Description<RocketAnimationComponent>& type) {
  using Self = RocketAnimationComponent;
  type.Base<PowerUpRelay>()
      .Field("trailRenderers", &Self::trailRenderers)
      .Field("spritesToDisable", &Self::spritesToDisable)
      .Field("particlesToDisable", &Self::particlesToDisable)
      .Field("trailsToDisable", &Self::trailsToDisable)
      .Field("isNotInRocket", &Self::isNotInRocket)
      .Field("horizontalParticles", &Self::horizontalParticles)
      .Field("verticalParticle", &Self::verticalParticle)
      .Field("EffectReducer", &Self::EffectReducer)
      .Call("OnDestroyPhase", &Self::OnDestroyPhase)
      .Call("OnStartAutoDestroy", &Self::OnStartAutoDestroy)
      .Call("OnGravityCheckPhase", &Self::OnGravityCheckPhase)
      .Call("OnStartAutoGravityCheck", &Self::OnStartAutoGravityCheck);
}

void RocketAnimationComponent::SetDirection(DropItemType type) {
  if (isNotInRocket) return;
  _dropItemType = type;
  verticalParticle->SetActive(type == DropItemType::RocketVertical);
  horizontalParticles->SetActive(type != DropItemType::RocketVertical);
}

void RocketAnimationComponent::FailRocket() {
  SetShown(false);
  GameObject* const shown = _dropItemType == DropItemType::RocketVertical ? verticalParticle : horizontalParticles;
  if (shown) shown->SetActive(false);
}

// Doesn't switch the object for the direction back on; after FailRocket that takes a call of
// SetDirection.
void RocketAnimationComponent::Reset() {
  for (const Ref<Trail>& trail : trailRenderers) trail->Clear();
  SetShown(true);
}

void RocketAnimationComponent::SetShown(bool shown) {
  for (const Ref<SpriteView>& sprite : spritesToDisable) sprite->SetEnabled(shown);
  SetEmission(particlesToDisable, shown);
  for (const Ref<Trail>& trail : trailsToDisable) trail->Object().SetActive(shown);
}

void RocketAnimationComponent::OnDestroyPhase(int index) {
  Send(destroyPhases, index);
  if (!IsLevelEnding()) return;
  if (EffectReducer && LCom_EffectLoad::CurrentAudioSourcePlaying >= kMaxEffectsAtTheEnding) {
    return EffectReducer->RemoveParticle();
  }
  ++LCom_EffectLoad::CurrentAudioSourcePlaying;
}

void RocketAnimationComponent::OnStartAutoDestroy() { Run(SendGradually(&destroyPhases)); }

void RocketAnimationComponent::OnStartAutoGravityCheck() { Run(SendGradually(&gravityCheckPhases)); }

void RocketAnimationComponent::Send(Phases& phases, int index) {
  phases.lastFrame = Clock::Frame();
  phases.lastIndex = index;
  // The index was stored before the call, so a handler that switches this object off makes Flush
  // go on with the next one. The call uses a copy of the callback, so the handler may clear the
  // original. With dir -1, index 3 is sent as -3 and -1.
  PhaseAction(phases.event)(index * dir, dir);
}

Routine RocketAnimationComponent::SendGradually(Phases* phases) {
  // If index 4 came in frame 100 and the automatic event in frame 103, the gap is 3: index 5 goes
  // out at once, 6 in frame 106, and 30 in frame 178. A gap of 0 sends them all in one frame.
  const int gap = int(Clock::Frame() - phases->lastFrame);
  phases->isAutomatic = true;
  while (phases->lastIndex < kLastIndex) {
    Send(*phases, phases->lastIndex + 1);
    if (gap > 0) co_await Frames(gap);
  }
}

// Does nothing for a sequence that hasn't become automatic. One that stands at 12 sends 13 to 30
// at once.
void RocketAnimationComponent::Flush(Phases& phases) {
  while (phases.isAutomatic && phases.lastIndex < kLastIndex) Send(phases, phases.lastIndex + 1);
}

void RocketAnimationComponent::ClearAnimationActions() {
  PowerUpRelay::ClearAnimationActions();
  destroyPhases = gravityCheckPhases = {};
  // RevertIndexes flips the sign instead of setting it, so a reused left half would fly right if
  // -1 were kept.
  dir = 1;
}

void RocketAnimationComponent::OnDisabled() {
  if (IsLevelEnding()) --LCom_EffectLoad::CurrentAudioSourcePlaying;
  // The scene is being closed, so there is no board left to hit.
  if (!IsAlive()) return;
  // Hits go before refills, since a refill unlocks squares. Clearing the actions first would reset
  // isAutomatic and lose both.
  Flush(destroyPhases);
  Flush(gravityCheckPhases);
}
