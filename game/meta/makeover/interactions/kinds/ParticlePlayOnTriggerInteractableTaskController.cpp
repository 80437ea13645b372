/*
 * Runs effects that a single touch starts. OnOverlap disables the component, starts the effects
 * and completes the part, at once or after a delay. OnFinish and FinishParticles end the effects
 * through RunOut. ExecuteInstant completes the part for a skip without starting effects. Both ways
 * require an enabled component and disable it, so whichever comes first shuts out the other.
 */
#include "game/meta/makeover/interactions/kinds/ParticlePlayOnTriggerInteractableTaskController.h"

#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/interactions/TaskEffects.h"

REGISTER(ParticlePlayOnTriggerInteractableTaskController);

namespace {

void SwitchBurstsOff(const std::vector<Ref<Particles>>& bursts) {
  for (Particles* const burst : bursts) {
    if (burst) burst->Object().SetActive(false);
  }
}

}  // namespace

void ParticlePlayOnTriggerInteractableTaskController::Describe(
    Description<ParticlePlayOnTriggerInteractableTaskController>& type) {
  type.Base<BaseInteractableTaskController>()
      .Field("particleSystemsStartOnTrigger",
             &ParticlePlayOnTriggerInteractableTaskController::particleSystemsStartOnTrigger)
      .Field("particleSystemsStartOffTrigger",
             &ParticlePlayOnTriggerInteractableTaskController::particleSystemsStartOffTrigger)
      .Field("WaitToComplete", &ParticlePlayOnTriggerInteractableTaskController::WaitToComplete)
      .Field("WaitToCompleteTime", &ParticlePlayOnTriggerInteractableTaskController::WaitToCompleteTime)
      .Field("cleanerObject", &ParticlePlayOnTriggerInteractableTaskController::cleanerObject)
      .Field("playDelay", &ParticlePlayOnTriggerInteractableTaskController::playDelay)
      .Field("applyClip", &ParticlePlayOnTriggerInteractableTaskController::applyClip)
      .Field("canLoop", &ParticlePlayOnTriggerInteractableTaskController::canLoop)
      .Field("canOnObject", &ParticlePlayOnTriggerInteractableTaskController::canOnObject)
      .Field("CompleteAction", &ParticlePlayOnTriggerInteractableTaskController::CompleteAction)
      .Call("FinishParticles", &ParticlePlayOnTriggerInteractableTaskController::FinishParticles);
}

void ParticlePlayOnTriggerInteractableTaskController::OnDisabled() {
  // Only a looping clip has to be stopped. A single play may ring out.
  if (canLoop) TaskEffects::Stop(applyClip);
}

void ParticlePlayOnTriggerInteractableTaskController::OnOverlap(HitArea& other, bool began) {
  // The end of an overlap is ignored, so the effects go on when the tool leaves.
  if (!began || !IsEnabled() || &other.Object() != cleanerObject) return;
  // Disable this component before the sound starts, because that stops a looping sound. The sound then goes on until
  // the effects have ended.
  SetEnabled(false);
  TaskEffects::Play(applyClip, canLoop);
  StartParticles();
  // CompleteAction doesn't wait. With WaitToComplete set and a WaitToCompleteTime of 2, it is
  // raised at the touch, and Complete follows 2 seconds later.
  CompleteAction.Raise();
  if (!WaitToComplete) return Complete();
  Tween::After(this, WaitToCompleteTime, [this] { Complete(); }).SetScaled();
}

void ParticlePlayOnTriggerInteractableTaskController::StartParticles() {
  std::ranges::for_each(particleSystemsStartOnTrigger, TaskEffects::Start);
  std::ranges::for_each(particleSystemsStartOffTrigger, TaskEffects::LetRunOut);
}

void ParticlePlayOnTriggerInteractableTaskController::RunOut(float seconds) {
  std::ranges::for_each(particleSystemsStartOnTrigger, TaskEffects::LetRunOut);
  // The bursts get `seconds` to run out before they are switched off. OnKill holds its own copy of
  // the clip, or null if it doesn't loop, so it doesn't read the component's fields.
  Tween::After(this, seconds,
               [this] {
                 // The bursts are switched off one by one because the object itself may stay on,
                 // if `canOnObject` is true.
                 SwitchBurstsOff(particleSystemsStartOnTrigger);
                 if (!canOnObject) SwitchOff();
               })
      .SetScaled()
      .OnKill([clip = canLoop ? applyClip : nullptr] { TaskEffects::Stop(clip); });
}

void ParticlePlayOnTriggerInteractableTaskController::Skip(Callback<> continueSkip) {
  SkipSoon({this, &ParticlePlayOnTriggerInteractableTaskController::ExecuteInstant}, std::move(continueSkip));
}

void ParticlePlayOnTriggerInteractableTaskController::ExecuteInstant() {
  // After a touch, CompleteAction has already been raised, and OnOverlap sees to Complete. Going
  // on would do both twice.
  if (!IsEnabled()) return;
  // The other list needs no such step, as the touch that starts it hasn't happened.
  SwitchBurstsOff(particleSystemsStartOffTrigger);
  SetEnabled(false);
  if (!canOnObject) SwitchOff();
  CompleteAction.Raise();
  Complete();
}

void ParticlePlayOnTriggerInteractableTaskController::PlayAfterComplete() {
  if (IsSkipRunning()) return;
  Tween::After(this, playDelay, [this] {
    // The count comes from the whole plays that fit into `waitTime`: with 5 seconds and a clip of
    // 2 seconds, floor(2.5) - 1 = 1. The check is needed because the length is read from the clip.
    if (applyClip) TaskEffects::Repeat(*this, applyClip, std::floor(waitTime / applyClip->length) - 1);
    StartParticles();
    // This calls RunOut with `waitTime`, so a replay ends its effects just as the task does.
    OnFinish();
  }).SetScaled();
}
