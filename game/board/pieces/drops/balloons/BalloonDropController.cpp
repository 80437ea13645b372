/*
 * Keeps the state that a balloon leaves behind when its object is disabled, and controls how its
 * sprites turn and tip.
 */
#include "game/board/pieces/drops/balloons/BalloonDropController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/shell/widgets/BalloonRotationReset.h"

REGISTER(BalloonDropController);
REGISTER(BalloonDropView);

void BalloonDropController::Describe(Description<BalloonDropController>& type) {
  type.Base<DropCandyItemController>()
      .Field("DisableDelayTime", &BalloonDropController::DisableDelayTime)
      .Call("DropDestroyCalled", &BalloonDropController::DropDestroyCalled);
}

void BalloonDropController::OnDisabled() {
  GeneratePos = Object().LocalPosition();
  // A balloon disabled at second 10 with a delay of 2 gets 12. This is a point in time, not a
  // countdown, so nothing has to update it.
  DisableTime = Clock::Now() + DisableDelayTime;
}

void BalloonDropView::Describe(Description<BalloonDropView>& type) {
  type.Base<ColoredDropView>().Field("BalloonRotaionScript", &BalloonDropView::BalloonRotaionScript);
}

void BalloonDropView::RotateSprites(float degree) {
  // Only turns given as a single angle are checked here; the overload with a Vec3 comes unchanged
  // from the base class. BalloonRotaionScript must be set, as it is read without a null check.
  if (!BalloonRotaionScript->balloonDestroyed) ColoredDropView::RotateSprites(degree);
}

void BalloonDropView::OnQuarterTurn(bool isCounterClockwise) {
  animator->Play(isCounterClockwise ? "TipBottom" : "TipUp");
}
