#pragma once

#include "game/board/core/level/BoardManager.h"

// Tells the chests in the active area about every move of the player.
class BalanceChestManager final : public BoardManager<BalanceChestManager> {
 public:
  void RegisterMove() override;
};
