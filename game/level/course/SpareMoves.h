#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/level/course/ShowTally.h"

// What becomes of the moves that a won level has left: a power-up each, round by round.
namespace SpareMoves {

// Where the next round puts them. None where the board has no room.
std::vector<SquarePos> Targets(int moves);
// Of the kinds that the player has met by this level.
DropItemType PowerUp();

// What the power-ups on the board and so many moves are going to clear: it counts for the live events at the win, so
// that who skips the show, or ends the game in it, loses none. Nothing moves: it is played on a sketch of the board.
ShowTally Foresee(int moves);

}  // namespace SpareMoves
