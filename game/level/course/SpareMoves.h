#pragma once

#include <span>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/level/course/ShowTally.h"

// What becomes of the moves that a won level has left: a power-up each, round by round.
namespace SpareMoves {

// Where the next round puts them. None where the board has no room.
std::vector<SquarePos> Targets(int moves);
// One for each move, of the kinds that the player has met by this level.
std::vector<DropItemType> DrawKinds(int moves);

// What these power-ups, and those on the board, are going to clear: it counts for the live events at the win, so that
// who skips the show, or ends the game in it, loses none. Nothing moves: it is played on a sketch of the board.
ShowTally Foresee(std::span<const DropItemType> spare);

}  // namespace SpareMoves
