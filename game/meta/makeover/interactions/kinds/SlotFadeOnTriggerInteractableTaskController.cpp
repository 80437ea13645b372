/*
 * Fades the slot a little with each rubbing movement and passes the change on to the progress bar,
 * until `value` is at its end. ExecuteInstant jumps to that end in one go. Both finish through
 * Conclude in the base class, but with `canErase` rubbing never gets that far.
 */
#include "game/meta/makeover/interactions/kinds/SlotFadeOnTriggerInteractableTaskController.h"

#include "game/core/services/GameDelegates.h"

REGISTER(SlotFadeOnTriggerInteractableTaskController);

void SlotFadeOnTriggerInteractableTaskController::Describe(
    Description<SlotFadeOnTriggerInteractableTaskController>& type) {
  type.Base<SlotFadeTaskController>()
      .Field("canErase", &SlotFadeOnTriggerInteractableTaskController::canErase)
      .Call("OnProgressIcreaseCall", &SlotFadeOnTriggerInteractableTaskController::OnProgressIcreaseCall);
}

void SlotFadeOnTriggerInteractableTaskController::FadeBasedOnMovement() {
  const float change = Step();
  onFadeValueChange.Raise();
  if (!canErase) GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(change * float(MyProgressCount));
  SetAlpha(value);
  // The exact comparison with the end value works because Step clamps `value` to exactly 0 or 1.
  if (!CheckIsInteractionComplete()) return;
  if (!std::exchange(isSoundPlay, true)) TaskEffects::Play(FinishClip);
  // With a count of 2, a fade from 1 to 0 has already added 2 to the bar in small parts. Conclude
  // takes these 2 back before Complete adds the count.
  if (!canErase) Conclude(float(MyProgressCount));
}

void SlotFadeOnTriggerInteractableTaskController::ExecuteInstant() {
  if (isComplete) return;
  value = EndValue();
  SetAlpha(canNotSave ? 0 : value);
  Conclude(value);
}

void SlotFadeOnTriggerInteractableTaskController::OnProgressIcreaseCall(float amount) {
  if (MyProgressCount != 0) GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(amount / float(MyProgressCount));
}
