#pragma once

#include <string>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// An area of the board, from its bottom left to its top right square.
struct MultiBoardBaseModel {
  std::string ToString() const {
    return "[" + std::to_string(index) + ": " + startPosition.ToString() + "," + endPosition.ToString() + "]";
  }

  int index = 0;
  SquarePos startPosition{};
  SquarePos endPosition{};
  // The area stands apart: its window has the wide margin all round, and what is left in it stays when play moves on.
  bool isSeparated = false;
};

// Play has moved on to the next area. The opening sweep fires none.
struct OnActiveBoardChangeSignal {
  int NewBoardIndex = 0;
};
