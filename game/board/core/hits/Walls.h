#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The ropes and breakable ropes between two neighbouring squares.
namespace Walls {

// Whether a rope or a breakable rope stands there: either stops falls and swaps.
bool AnyBetween(SquarePos a, SquarePos b);
// Only both together stop a neighbour's hit, or shut a spawn point.
bool BothBetween(SquarePos a, SquarePos b);

}  // namespace Walls
