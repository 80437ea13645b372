#pragma once

#include <optional>
#include <vector>

namespace tilematch {

class TileBehavior;

// The taps that win the board as it has just been dealt, without power-ups; none when it finds no way. It sees every
// tile, and knows the rules on its own, so a way that fails in the game shows a fault in one of the two.
std::optional<std::vector<TileBehavior*>> SolveTileMatchBoard();

// Whether a beginner clears the board as it has just been dealt: he takes three equal tiles that he sees, else two or
// what hides, else any, and plans nothing.
bool WouldWinTileMatchAtSight();

}  // namespace tilematch
