#pragma once

#include "game/board/core/level/BoardManager.h"

// Hands every move to the chests of the active area.
class BalanceChestManager final : public BoardManager<BalanceChestManager> {
 public:
  void RegisterMove() override;
};
