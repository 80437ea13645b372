#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// One part of a fall: straight down over one or more squares, or one square diagonally.
struct Match3BoardGravityPath {
  SquarePos start{};
  SquarePos end{};
  bool CheckIsSide = false;
};
