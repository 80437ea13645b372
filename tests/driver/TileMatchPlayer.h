#pragma once

#include "tools/driver/Game.h"

namespace tilematch {

class TileBehavior;

// A player of the tile-match game, for tests and picture sheets.

// From the main scene, with that level next, to the moment when the board takes taps.
void EnterTileMatch(Game& game, int level);
void AwaitBoard(Game& game);
void TapTile(Game& game, const TileBehavior& tile);
// By the solver's way; false, and nothing tapped, when it finds none.
bool WinTileMatchLevel(Game& game);
// Takes whatever matches least until the dock is full.
void LoseTileMatchLevel(Game& game);

}  // namespace tilematch
