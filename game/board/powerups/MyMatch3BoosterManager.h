#pragma once

#include "game/board/core/level/BoardManager.h"

// The tools beside the board, and the boosters that a level starts with.
class MyMatch3BoosterManager final : public BoardManager<MyMatch3BoosterManager> {
 public:
  // Hammer, magic wand, cross or bomb.
  bool IsAnyToolArmed() const { return false; }
  bool CheckDoublePropellerActive() const { return false; }
};
