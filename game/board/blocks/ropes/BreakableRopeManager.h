#pragma once

#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The walls between squares that power-ups break.
class BreakableRopeManager final : public BoardManager<BreakableRopeManager> {
 public:
  bool IsBreakableRopeBlockingBetween(SquarePos /*primary*/, SquarePos /*secondary*/) const { return false; }
};
