#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The ropes and breakable ropes between two neighbouring squares.
namespace Walls {

// Either kind stops falls and swaps.
bool AnyBetween(SquarePos a, SquarePos b);
// Only both together stop a neighbour's hit, or shut a spawn point.
bool BothBetween(SquarePos a, SquarePos b);

}  // namespace Walls
