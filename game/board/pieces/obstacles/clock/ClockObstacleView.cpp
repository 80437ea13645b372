/*
 * Turns the hands of a clock in quarters and tells which sides the spoon and fork point to.
 * CurrentRotaionValue is changed first, AnimateToDirection then turns the object to it, and the
 * getters look the sides up in a table by this angle. The stored sides change only when a turn has
 * ended or the object is reset.
 */
#include "game/board/pieces/obstacles/clock/ClockObstacleView.h"

#include <utility>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/pieces/obstacles/clock/ClockObstacleController.h"

REGISTER(ClockObstacleView);

namespace {

using enum ClockDirection2;

constexpr float kQuarter = -90;
constexpr float kFullTurn = 4 * kQuarter;
constexpr float kFirstTurnDelay = 0.5f;

struct Hands {
  float angle;
  ClockDirection2 spoon;
  ClockDirection2 fork;
};
constexpr Hands kHands[] = {
    {0, Left, Down}, {-90, Up, Left}, {-180, Right, Up}, {-270, Down, Right}, {-360, Left, Down}};

// Compares floats exactly, which works because whole multiples of 90 are held without rounding. An
// angle outside the table gives None for both hands.
Hands HandsAt(float angle) {
  for (const Hands& hands : kHands) {
    if (hands.angle == angle) return hands;
  }
  return {angle, None, None};
}

}  // namespace

void ClockObstacleView::Describe(Description<ClockObstacleView>& type) {
  type.Base<AnimatedObstacleView>()
      .Field("tweenRotateableUtensils", &ClockObstacleView::tweenRotateableUtensils)
      .Field("_ObstacleController", &ClockObstacleView::_ObstacleController)
      .Call("PlayDestroyAudio", &ClockObstacleView::PlayDestroyAudio)
      .Call("SetSortingOrder", &ClockObstacleView::SetSortingOrder);
}

void ClockObstacleView::SetObstacleItemType(ObstacleItemType type) {
  if (std::exchange(IsFirstTimeSet, true)) return;
  ChangeState(type);
  _ObstacleController->SelectedObstacleItemType = type;
  const int quarters = obstacleItemModel->rotationValue;
  // A value of 2 starts the hands at -180. Any value outside 1 to 3 leaves the angle at 0 for a
  // fresh object.
  if (quarters >= 1 && quarters <= 3) CurrentRotaionValue = float(quarters) * kQuarter;
  // The angle is read when the delay ends, so a quarter added in the meantime becomes part of this
  // first turn.
  Tween::After(this, kFirstTurnDelay, [this] { AnimateToDirection(kTurnSeconds); });
}

void ClockObstacleView::SetCurrentRotationValue() {
  // At -360 the hands look as they do at 0, so they jump there in no time and then go on to -90.
  // Without this the next angle would be -450, which is not in the table.
  if (CurrentRotaionValue == kFullTurn) {
    Tween::Turn(tweenRotateableUtensils, 0.0f, 0);
    CurrentRotaionValue = 0;
  }
  CurrentRotaionValue += kQuarter;
}

void ClockObstacleView::AnimateToDirection(float DurationOfMovement) {
  if (!tweenRotateableUtensils) return;
  Tween::Turn(tweenRotateableUtensils, CurrentRotaionValue, DurationOfMovement)
      .SetEase(Ease::OutBounce)
      .OnComplete([this] {
        // Until this point the stored sides are those from before the turn, while the getters
        // already give the new ones.
        _CurrentSpoonRotation = GetClockDirectionForSpoon();
        _CurrentForkRotaion = GetClockDirectionForFork();
      });
}

ClockDirection2 ClockObstacleView::GetClockDirectionForFork() const { return HandsAt(CurrentRotaionValue).fork; }

ClockDirection2 ClockObstacleView::GetClockDirectionForSpoon() const { return HandsAt(CurrentRotaionValue).spoon; }

void ClockObstacleView::ChangeState(ObstacleItemType type) { AnimatedObstacleView::SetObstacleItemType(type); }

void ClockObstacleView::PlayBreakPlate(ObstacleItemType type) {
  animator->SetEnabled(true);
  animator->Play(Concat(EnumName(type), "BreakBlast"));
}

void ClockObstacleView::OnUseEnded() {
  AnimatedObstacleView::OnUseEnded();
  _CurrentSpoonRotation = _CurrentForkRotaion = Left;
  CurrentRotaionValue = 0;
  IsFirstTimeSet = false;
}
