#pragma once

#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The walls between squares that nothing breaks.
class MyRopeManager final : public BoardManager<MyRopeManager> {
 public:
  bool IsRopeBlockingBetween(SquarePos /*primary*/, SquarePos /*secondary*/) const { return false; }
};
