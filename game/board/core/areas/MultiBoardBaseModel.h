#pragma once

#include <string>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// An area of a level that is played in parts. It reaches from its bottom left square to its top right one. Index 0 is
// the whole board.
struct MultiBoardBaseModel {
  std::string ToString() const {
    return "[" + std::to_string(index) + ": " + startPosition.ToString() + "," + endPosition.ToString() + "]";
  }

  int index = 0;
  SquarePos startPosition{};
  SquarePos endPosition{};
  // True if the area doesn't touch its neighbours. The mask then shows the board's rim on all sides, and obstacles that
  // are left in the area stay when play moves on. In other areas, breakable ropes, jellies and ribbons are removed at
  // that moment.
  bool isSeparated = false;
};

// Sent when play moves on to the next area. The sweep over all areas at the start of a level doesn't send it.
struct OnActiveBoardChangeSignal {
  int NewBoardIndex = 0;
};
