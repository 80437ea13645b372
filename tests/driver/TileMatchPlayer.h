#pragma once

#include "tools/driver/Game.h"

namespace tilematch {

class TileBehavior;

// Functions that play the tile-match game, for tests and picture sheets.

// Goes from the main screen into this level, and waits until the board takes taps.
void EnterTileMatch(Game& game, int level);
void AwaitBoard(Game& game);
void TapTile(Game& game, const TileBehavior& tile);
// Wins the level with the taps that SolveTileMatchBoard finds. If it finds none, returns false and taps nothing.
bool WinTileMatchLevel(Game& game);
// Fills the dock with tiles that don't match, until the level is lost.
void LoseTileMatchLevel(Game& game);

}  // namespace tilematch
