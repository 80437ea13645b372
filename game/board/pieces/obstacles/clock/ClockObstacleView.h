#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/clock/ClockDirection2.h"

class ClockObstacleController;

// The view of a clock. Its hands are a spoon and a fork at a right angle.
class ClockObstacleView final : public AnimatedObstacleView {
 public:
  static constexpr float kTurnSeconds = 0.7f;

  static void Describe(Description<ClockObstacleView>& type);

  // Only the first call has an effect, until the object goes back to the pool. Half a second later the hands turn to
  // the rotation of the square.
  void SetObstacleItemType(ObstacleItemType type) override;
  // Turns the hands by a quarter clockwise. Call AnimateToDirection to show this.
  void SetCurrentRotationValue();
  void AnimateToDirection(float DurationOfMovement);
  ClockDirection2 GetClockDirectionForFork() const;
  ClockDirection2 GetClockDirectionForSpoon() const;

  void ChangeState(ObstacleItemType type);
  void PlayBreakPlate(ObstacleItemType type);
  // Called by animation clips. They do nothing, because the clips play the sounds and change the sorting orders
  // themselves.
  void PlayDestroyAudio() {}
  void SetSortingOrder(int /*order*/) {}
  void OnUseEnded() override;

  Ref<GameObject> tweenRotateableUtensils;
  // Where the hands pointed after their last turn.
  ClockDirection2 _CurrentSpoonRotation = ClockDirection2::Left;
  ClockDirection2 _CurrentForkRotaion = ClockDirection2::Left;
  // The angle of the hands in degrees: 0, or a negative multiple of 90.
  float CurrentRotaionValue = 0;

 private:
  Ref<ClockObstacleController> _ObstacleController;
  bool IsFirstTimeSet = false;
};
