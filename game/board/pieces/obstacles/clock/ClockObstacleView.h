#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/clock/ClockDirection2.h"

class ClockObstacleController;

// A clock's face, whose hands are a spoon and a fork at a right angle.
class ClockObstacleView final : public AnimatedObstacleView {
 public:
  static constexpr float kTurnSeconds = 0.7f;

  static void Describe(Description<ClockObstacleView>& type);

  // Acts once in a use; half a second later the hands take the square's rotation.
  void SetObstacleItemType(ObstacleItemType type) override;
  // A quarter clockwise; AnimateToDirection shows it.
  void SetCurrentRotationValue();
  void AnimateToDirection(float DurationOfMovement);
  ClockDirection2 GetClockDirectionForFork() const;
  ClockDirection2 GetClockDirectionForSpoon() const;

  void ChangeState(ObstacleItemType type);
  void PlayBreakPlate(ObstacleItemType type);
  // Events of the clips, which name their sounds and orders themselves.
  void PlayDestroyAudio() {}
  void SetSortingOrder(int /*order*/) {}
  void OnUseEnded() override;

  Ref<GameObject> tweenRotateableUtensils;
  // As of the last turn that has ended.
  ClockDirection2 _CurrentSpoonRotation = ClockDirection2::Left;
  ClockDirection2 _CurrentForkRotaion = ClockDirection2::Left;
  // In degrees: 0, or a negative multiple of 90.
  float CurrentRotaionValue = 0;

 private:
  Ref<ClockObstacleController> _ObstacleController;
  bool IsFirstTimeSet = false;
};
