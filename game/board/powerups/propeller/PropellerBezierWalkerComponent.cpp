/*
 * Moves its object along a spline, one step per frame, and reports the progress. The caller sets
 * `spline` first and then calls StartMovement, which drops a walk that is still running.
 */
#include "game/board/powerups/propeller/PropellerBezierWalkerComponent.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"

REGISTER(PropellerBezierWalkerComponent);

void PropellerBezierWalkerComponent::Describe(Description<PropellerBezierWalkerComponent>& type) {
  type.Field("speedCurve", &PropellerBezierWalkerComponent::speedCurve)
      .Field("relaxationAtEndPoints", &PropellerBezierWalkerComponent::relaxationAtEndPoints);
}

void PropellerBezierWalkerComponent::StartMovement(Callback<float> onStep, Callback<> onComplete,
                                                   float speedMultiplier) {
  StopAll();
  progress = 0;
  if (Object().IsActiveInTree()) RunAlways(Walk(std::move(onStep), std::move(onComplete), speedMultiplier));
}

Routine PropellerBezierWalkerComponent::Walk(Callback<float> onStep, Callback<> onComplete, float speedMultiplier) {
  const float length = spline.Length();
  // The length test also prevents a division by zero; an empty path completes at once.
  while (Object().IsActiveInTree() && length > 0) {
    // Speed 2, a frame of 0.1 seconds, multiplier 1 and length 4 add 0.05, which is 0.2 units of
    // the path. The curve must be above 0 at progress 0, or the walk never gets going.
    progress += speedCurve.At(progress) * float(Clock::Delta()) * speedMultiplier / length;
    Object().SetPosition(spline.AtDistance(progress * length));
    // Leaves before onStep, so that the last step is reported once, as exactly 1.
    if (progress >= 1 - relaxationAtEndPoints) break;
    onStep(progress);
    co_await NextFrame();
  }
  progress = 1;
  onStep(1);
  onComplete();
}
