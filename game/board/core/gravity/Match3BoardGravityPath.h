#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// One move of a fall: straight down, or one square to the side.
struct Match3BoardGravityPath {
  SquarePos start{};
  SquarePos end{};
  bool CheckIsSide = false;
};
