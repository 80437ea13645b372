#pragma once

#include <cstdint>

#include "engine/time/Routine.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

// A chest that opens or closes after every move, as soon as the board is idle. A hit takes its coin, and it gets a new
// one each time it opens. It is never removed.
// ChestObstacle1 is open with a coin, ChestObstacle2 is closed, ChestObstacle3 is open and empty.
class BalanceChestObstacleController final : public PerMoveObstacleController {
 public:
  static void Describe(Description<BalanceChestObstacleController>& type);

  using PerMoveObstacleController::Animate;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Plans to open or close the chest when the board is idle. If the change after the last move is still due, makes that
  // one now.
  void RegisterMove() override;
  void OpenBalanceChest();
  // `overrideType` only decides which clip is played: that of an open chest with its coin, or of an empty one.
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

  // Called by animation clips. They do nothing, because the clips play the chest's sounds themselves.
  void PlayOpenChestAudio() {}
  void PlayCloseChestAudio() {}
};
