#pragma once

#include <utility>
#include <vector>

#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Finds room for the lollies of a bucket.
namespace KulfiPlacement {

// The base square and the shape of each lolly.
using Blueprint = std::vector<std::pair<SquarePos, ChocoKulfiEnum>>;

// Returns room for up to `amount` lollies that lie completely within `positions`. They overlap neither each other nor a
// lolly that is already there. Makes several random attempts and returns the best.
Blueprint Plan(std::vector<SquarePos> positions, int amount);

}  // namespace KulfiPlacement
