/*
 * Registers screens of the tile match game by really playing it: levels are entered, tiles tapped,
 * and boards solved or lost by the test players. EnterWithAds prepares coins and ads for the
 * screens that involve offers, while the lesson and the note enter a level without them. The waits
 * at the end let motions get to the moment that is to be shown.
 */
#include <algorithm>

#include "game/core/items/PUType.h"
#include "game/core/store/DBKeys.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/pages/UIGameOver.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "tests/driver/TileMatchPlayer.h"
#include "tests/driver/TileMatchSolver.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Screens.h"

namespace tilematch {

namespace {

void EnterWithAds(Game& game, int level) {
  // Store, ads and coins must be in place before the level is entered, so that its pages find
  // them.
  GameSteps::PrepareStore();
  game.Prefs().Set(GameSteps::kAdsKey, GameSteps::kAdsReady);
  game.Prefs().Set(DBKeys::CoinStorage, 2450);
  EnterTileMatch(game, level);
}

}  // namespace

SCREEN("TileMatch/lesson", [](Game& game) {
  EnterTileMatch(game, 1);
  game.Advance(0.6);
});

SCREEN("TileMatch/level", [](Game& game) {
  EnterWithAds(game, 15);
  PUController::ResetPowerUp(PUType::Hint);
  // Asks for the clickable tiles again before the second tap, because the first one changes which
  // tiles are free.
  for (int i = 0; i < 2; ++i) TapTile(game, *LevelController::GetClickableTiles().front());
  game.Advance(1.5);
});

SCREEN("TileMatch/note", [](Game& game) {
  EnterTileMatch(game, 14);
  const auto isFreeIce = [](const TileBehavior* tile) { return tile->Effect() && tile->IsClickable(); };
  // Kept in a variable, so that the tiles live as long as the loop. The board must have a
  // solution.
  const auto taps = SolveTileMatchBoard();
  for (const TileBehavior* const tile : *taps) {
    // Checked before each tap, so the play stops as soon as a tile with an effect can be clicked,
    // and that tile stays untouched.
    if (std::ranges::any_of(LevelController::GetActiveTiles(), isFreeIce)) break;
    TapTile(game, *tile);
    game.Advance(0.4);
  }
  game.Advance(0.6);
});

SCREEN("TileMatch/eight-slots", [](Game& game) {
  EnterWithAds(game, 40);
  LoseTileMatchLevel(game);
  // Grants the reward without playing an ad, which takes the lost level back into play. Only then
  // can the extra slot be tapped.
  UIController::GetPage<UIGameOver>().GiveAdWatchReward();
  game.Advance(1);
  game.Tap("ExtraSlot");
  game.Advance(0.6);
});

SCREEN("TileMatch/won", [](Game& game) {
  EnterWithAds(game, 2);
  WinTileMatchLevel(game);
  game.Advance(2.5);
});

SCREEN("TileMatch/lost", [](Game& game) {
  EnterWithAds(game, 25);
  LoseTileMatchLevel(game);
  game.Advance(2);
});

SCREEN("TileMatch/purchase", [](Game& game) {
  EnterWithAds(game, 23);
  // The hint is reset first, so that the tap leads to the purchase.
  PUController::ResetPowerUp(PUType::Hint);
  game.Tap("Hint");
  game.Advance(1);
});

SCREEN("TileMatch/store", [](Game& game) {
  EnterWithAds(game, 7);
  game.Tap("shop");
  game.Advance(1);
});

}  // namespace tilematch
