#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "game/board/core/gravity/Match3BoardGravityPath.h"

// Finds out where an item can fall, and what can fill an empty square. Doesn't move anything.
class Match3BoardGravityPathFinderScript {
 public:
  enum class CheckResult { Continue = 0, Found = 1, NotFound = 2 };

  // Returns where the item on this square falls: straight down, as far as it can. If the way down is closed, returns
  // one diagonal step, into a square that nothing will fill from above. Returns nothing if the item stays.
  std::optional<Match3BoardGravityPath> FindPathForMovable(SquarePos position);
  // Returns the square of an item that can fall towards `position`, or a spawn point that can fill it.
  std::optional<SquarePos> FindPathForEmptySquare(SquarePos position);

  static bool IsFallableSquare(SquarePos start, SquarePos end);
  // Whether the items below this square will sink into an empty square further down. The item here then waits to follow
  // them, and doesn't slide to the side.
  static bool FindBasicEmpty(SquarePos position);
  // Whether an item or a spawner will fill this square from straight above.
  static bool FindBasicMovable(SquarePos position);
  static bool IsSideFallExist(SquarePos position);
  static CheckResult FindNode(SquarePos start, SquarePos end);

  // Returns the square above. For the exit of a portal, that is the portal's entrance.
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
  // How often a diagonal slide was tried from each square. Slides start alternately with the left and the right side.
  std::unordered_map<SquarePos, int> m_sideIndexesDict;
};
