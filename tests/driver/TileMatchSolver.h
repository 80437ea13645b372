#pragma once

#include <optional>
#include <vector>

namespace tilematch {

class TileBehavior;

// Returns the taps that win the board as it has just been dealt, without power-ups. Returns nothing if it finds no way.
// The solver sees every tile, and has the rules in its own code. So if the game refuses one of these taps, there is a
// fault in the game or in the solver.
std::optional<std::vector<TileBehavior*>> SolveTileMatchBoard();

// Returns true if a beginner would win the board as it has just been dealt. This player doesn't plan: three equal tiles
// in sight come first, then pairs and hidden tiles, then any tile.
bool WouldWinTileMatchAtSight();

}  // namespace tilematch
