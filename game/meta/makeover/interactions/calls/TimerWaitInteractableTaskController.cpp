/*
 * Announces a wait through GameDelegates when StartTimerWait is called, and ends it by
 * deactivating this object.
 */
#include "game/meta/makeover/interactions/calls/TimerWaitInteractableTaskController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"

REGISTER(TimerWaitInteractableTaskController);

void TimerWaitInteractableTaskController::Describe(Description<TimerWaitInteractableTaskController>& type) {
  type.Field("TimerTime", &TimerWaitInteractableTaskController::TimerTime)
      .Call("StartTimerWait", &TimerWaitInteractableTaskController::StartTimerWait);
}

void TimerWaitInteractableTaskController::StartTimerWait() {
  // The delegate and the tween get the same TimerTime, so the clock and the object end together.
  GameDelegates::Raise_OnShowSpineAnimationTimer(TimerTime);
  Tween::After(this, TimerTime, [this] { Object().SetActive(false); }).SetScaled();
}
