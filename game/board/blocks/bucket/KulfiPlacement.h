#pragma once

#include <utility>
#include <vector>

#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Finds room for the lollies of a bucket.
namespace KulfiPlacement {

// The base square and the shape of each lolly.
using Blueprint = std::vector<std::pair<SquarePos, ChocoKulfiEnum>>;

// Up to `amount` lollies that lie within these squares, neither on each other nor on one that is there already. It
// tries a few times at random and keeps the best.
Blueprint Plan(std::vector<SquarePos> positions, int amount);

}  // namespace KulfiPlacement
