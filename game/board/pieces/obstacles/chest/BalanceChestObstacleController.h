#pragma once

#include <cstdint>

#include "engine/time/Routine.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

// Opens and closes in turn, once the board is idle after a move, and gives one coin for each opening. It never leaves.
// ChestObstacle1 is open with its coin, 2 closed, 3 open and empty.
class BalanceChestObstacleController final : public PerMoveObstacleController {
 public:
  static void Describe(Description<BalanceChestObstacleController>& type);

  using PerMoveObstacleController::Animate;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // A change that the last move still owes is made at once.
  void RegisterMove() override;
  void OpenBalanceChest();
  // `overrideType` is the state that it is seen to close from.
  void CloseBalanceChest(ObstacleItemType overrideType);

 private:
  Routine AnimationWait();
  void Toggle();
  void SetCanChangeState(bool can);
  void FlyCoin();

  Running _animationWait;
  int64_t hitFrame = -1;
};

class BalanceChestObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<BalanceChestObstacleView>& type);

  // Events of the clips; the chest's sounds are those that its clips name.
  void PlayOpenChestAudio() {}
  void PlayCloseChestAudio() {}
};
