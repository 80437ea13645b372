#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class ChocolatePieceObstacleView final : public BoardCandyObstacleItemView {};

// A bar of chocolate on the board: it falls and is swapped like a candy, and any hit clears it.
class ChocolatePieceObstacleController final : public BoardCandyObstacleItemController {
 public:
  void AnimateDestroy(SquarePos squarePosition) override;
  void OnUseEnded() override;
  bool PassesTapsOn() const override { return false; }

  bool isDestroying = false;
};
