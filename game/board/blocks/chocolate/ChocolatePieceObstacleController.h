#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class ChocolatePieceObstacleView final : public BoardCandyObstacleItemView {};

// A piece of chocolate on the board. It falls and can be swapped like a candy, and any hit removes it.
class ChocolatePieceObstacleController final : public BoardCandyObstacleItemController {
 public:
  void AnimateDestroy(SquarePos squarePosition) override;
  void OnUseEnded() override;
  bool PassesTapsOn() const override { return false; }

  bool isDestroying = false;
};
