#pragma once

#include "game/board/core/level/BoardManager.h"

// Hands every move to the open rings of the active area, where a goal or a collector takes rings.
class CandyDiamondRingManager final : public BoardManager<CandyDiamondRingManager> {
 public:
  void RegisterMove() override;
};
