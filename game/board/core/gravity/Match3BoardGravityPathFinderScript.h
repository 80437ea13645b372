#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "game/board/core/gravity/Match3BoardGravityPath.h"

// Searches the board for where an item can fall, and for what can fill an empty square. It moves nothing.
class Match3BoardGravityPathFinderScript {
 public:
  enum class CheckResult { Continue = 0, Found = 1, NotFound = 2 };

  // Straight down as far as it goes; else one diagonal step into a square that nothing reaches from above.
  std::optional<Match3BoardGravityPath> FindPathForMovable(SquarePos position);
  // The nearest movable item or spawn point from which something can come down into it.
  std::optional<SquarePos> FindPathForEmptySquare(SquarePos position);

  static bool IsFallableSquare(SquarePos start, SquarePos end);
  // Whether the column is going to sink below this square.
  static bool FindBasicEmpty(SquarePos position);
  // Whether something is going to come straight down into this square.
  static bool FindBasicMovable(SquarePos position);
  static bool IsSideFallExist(SquarePos position);
  static CheckResult FindNode(SquarePos start, SquarePos end);

  // Above a portal's exit lies its entrance.
  static SquarePos GetUpPos(SquarePos position);
  static SquarePos GetDownPos(SquarePos position) { return position + SquarePos::Down; }
  static SquarePos GetTopLeftPos(SquarePos position) { return position + SquarePos::TopLeft; }
  static SquarePos GetTopRightPos(SquarePos position) { return position + SquarePos::TopRight; }
  static SquarePos GetBottomLeftPos(SquarePos position) { return position + SquarePos::BottomLeft; }
  static SquarePos GetBottomRightPos(SquarePos position) { return position + SquarePos::BottomRight; }

 private:
  struct FallEmptyTuple {
    SquarePos start;
    SquarePos end;
  };

  std::optional<Match3BoardGravityPath> FindSidePath(SquarePos position);
  void PushSourcesOf(SquarePos position);

  std::vector<FallEmptyTuple> emptyFindStack;
  // Counts the slides tried from each square, so that they alternate sides.
  std::unordered_map<SquarePos, int> m_sideIndexesDict;
};
