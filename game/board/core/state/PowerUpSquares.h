#pragma once

#include <optional>
#include <span>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Where in the active area power-ups lie, and where new ones may be put.
namespace PowerUpSquares {

// The squares of power-ups without an obstacle, in the board's order; all, or of one kind.
std::vector<SquarePos> Uncovered(std::optional<DropItemType> kind = {});
// The ids of the pieces there.
std::vector<int> PiecesOn(std::span<const SquarePos> squares);
// Free candies that the level could replace, shuffled.
std::vector<SquarePos> Candidates();
// The first `count` whose columns neither touch nor lie far apart. Where there are fewer, all others follow them.
std::vector<SquarePos> Spread(std::span<const SquarePos> candidates, int count);

}  // namespace PowerUpSquares
