/*
 * Asks the managers of the two kinds of ropes and combines their answers with "or" or "and". A
 * level without one of the managers has no ropes of that kind, so BothBetween is then false for
 * all squares.
 */
#include "game/board/core/hits/Walls.h"

#include "game/board/blocks/ropes/BreakableRopeManager.h"
#include "game/board/blocks/ropes/MyRopeManager.h"

namespace {

bool BreakableRopeBetween(SquarePos a, SquarePos b) {
  return BreakableRopeManager::Instance && BreakableRopeManager::Instance->IsBreakableRopeBlockingBetween(a, b);
}

bool RopeBetween(SquarePos a, SquarePos b) {
  return MyRopeManager::Instance && MyRopeManager::Instance->IsRopeBlockingBetween(a, b);
}

}  // namespace

bool Walls::AnyBetween(SquarePos a, SquarePos b) { return BreakableRopeBetween(a, b) || RopeBetween(a, b); }

bool Walls::BothBetween(SquarePos a, SquarePos b) { return BreakableRopeBetween(a, b) && RopeBetween(a, b); }
