/*
 * Fades a slot by a limited amount. Init fills `finalFadeAmount` from `maxFadeAmount`, and rubbing
 * uses it up over time.
 */
#include "game/meta/makeover/interactions/kinds/SlotCustomFadeOnTriggerITC.h"

#include "engine/time/Clock.h"
#include "game/core/services/GameDelegates.h"

REGISTER(SlotCustomFadeOnTriggerITC);

void SlotCustomFadeOnTriggerITC::Describe(Description<SlotCustomFadeOnTriggerITC>& type) {
  type.Base<SlotFadeTaskController>().Field("maxFadeAmount", &SlotCustomFadeOnTriggerITC::maxFadeAmount);
}

void SlotCustomFadeOnTriggerITC::Init() {
  SlotFadeTaskController::Init();
  finalFadeAmount = maxFadeAmount;
}

void SlotCustomFadeOnTriggerITC::FadeBasedOnMovement() {
  const float change = Step();
  // The bar gets the share of the whole fade: a change of 0.1 with a maximum of 0.5 and a
  // MyProgressCount of 1 gives 0.2. The check prevents a division by zero.
  if (maxFadeAmount > 0)
    GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(change * float(MyProgressCount) / maxFadeAmount);
  SetAlpha(value);
  onFadeValueChange.Raise();
  finalFadeAmount -= fadeAmount * Clock::Delta();
  if (!CheckIsInteractionComplete()) return;
  // Only the step that completes the fade gets here.
  TaskEffects::Play(FinishClip);
  Conclude(float(MyProgressCount));
}

void SlotCustomFadeOnTriggerITC::ExecuteInstant() {
  value = Alpha() + float(operationType) * finalFadeAmount * maxFadeAmount;
  SetAlpha(canNotSave ? 0 : Clamp01(value));
  // Clear this only now, because the value above is computed from it.
  finalFadeAmount = 0;
  PlayAudio();
  TaskEffects::Play(FinishClip);
  Conclude(value);
}

void SlotCustomFadeOnTriggerITC::PlayAfterComplete() {
  TaskEffects::Play(applyClip);
  SlotFadeTaskController::PlayAfterComplete();
}
