/*
 * Moves one step forward per watched ad, ticks that step and highlights the next. The step starts
 * at -1 and is raised before use, so the three ads get the indices 0, 1 and 2, and both lists need
 * three entries.
 */
#include "game/level/outofmoves/WatchAdsForMoveController.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"

REGISTER(WatchAdsForMoveController);

namespace {

constexpr float kTickSeconds = 0.2f;
constexpr float kBeforeCollecting = 1;

}  // namespace

void WatchAdsForMoveController::Describe(Description<WatchAdsForMoveController>& type) {
  using Self = WatchAdsForMoveController;
  type.Field("extraMovesIconAnimatior", &Self::extraMovesIconAnimatior)
      .Field("extraMovesImagesTicks", &Self::extraMovesImagesTicks)
      .Call("StepIncressed", &Self::StepIncressed)
      .Call("ResetSteps", &Self::ResetSteps);
}

void WatchAdsForMoveController::UserWatchedAd() {
  // `maxSteps` is the last index, not the number of steps. Further ads change nothing here.
  if (currentStep >= maxSteps) return;
  StepIncressed();
  extraMovesImagesTicks[currentStep]->SetActive(true);
  Tween::Scale(extraMovesImagesTicks[currentStep], 1, kTickSeconds).From(0);
  extraMovesIconAnimatior[currentStep]->Play("AddMove_3");
  if (currentStep < maxSteps) {
    extraMovesIconAnimatior[currentStep + 1]->Play("AddMove_2");
    return;
  }
  isWaitingForAnimation = true;
  Tween::After(this, kBeforeCollecting, &WatchAdsForMoveController::MaxAnimationStateReached);
}

void WatchAdsForMoveController::MaxAnimationStateReached() {
  // Clear this first, because CollectAdWatchReward returns without granting anything while the
  // popup is busy.
  isWaitingForAnimation = false;
  Object().GetAbove<OutOfMovePopUp>()->CollectAdWatchReward();
}
