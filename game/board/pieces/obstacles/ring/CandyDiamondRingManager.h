#pragma once

#include "game/board/core/level/BoardManager.h"

// Tells the open ring boxes in the active area about every move of the player. Does nothing if neither a goal nor a
// collector needs rings.
class CandyDiamondRingManager final : public BoardManager<CandyDiamondRingManager> {
 public:
  void RegisterMove() override;
};
