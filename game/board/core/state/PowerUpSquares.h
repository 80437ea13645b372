#pragma once

#include <optional>
#include <span>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Finds the squares of the active area that hold power-ups, and squares on which new power-ups can be placed.
namespace PowerUpSquares {

// Returns the squares of all power-ups that no obstacle covers, or only those of one kind.
std::vector<SquarePos> Uncovered(std::optional<DropItemType> kind = {});
// Returns the ids of the pieces on these squares. Each square must hold a piece.
std::vector<int> PiecesOn(std::span<const SquarePos> squares);
// Returns the squares of all free candies that the spawners can replace, in random order.
std::vector<SquarePos> Candidates();
// Returns `count` squares whose columns are 2 to 5 apart, so that they are spread over the board. If there aren't
// enough, all other candidates follow after them.
std::vector<SquarePos> Spread(std::span<const SquarePos> candidates, int count);

}  // namespace PowerUpSquares
