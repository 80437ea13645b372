#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Looks for ropes and breakable ropes between two neighbouring squares.
namespace Walls {

// Whether there is a rope or a breakable rope between the squares. One of them is enough to stop falls and swaps.
bool AnyBetween(SquarePos a, SquarePos b);
// Whether there is a rope and also a breakable rope. Only both together stop the hits of a match beside them, or close
// a spawn point.
bool BothBetween(SquarePos a, SquarePos b);

}  // namespace Walls
