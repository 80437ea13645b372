/*
 * Registers screens of the tray game. Most pictures of a running level come from InMidGame, which
 * plays part of the solution so that board and slots look used, while lessons and simple popups
 * start a level directly. Wins and losses are set through GamePlayManager instead of being played
 * out.
 */
#include <ranges>

#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTile.h"
#include "game/minigames/tray/screen/GamePlayManager.h"
#include "tools/driver/Screens.h"
#include "tools/driver/TrayPlay.h"

namespace {

void InMidGame(Game& game, int level) {
  GameSteps::PrepareStore();
  game.Prefs().Set(GameSteps::kAdsKey, GameSteps::kAdsReady);
  // Stored before the game goes home and the level starts. With no suggestions left, a tap on
  // suggest leads to the offer.
  game.Prefs().Set("SUGGEST", 0);
  GameSteps::GoHome(game);
  TrayPlay::Start(game, level);
  // Plays 8 steps of the solution, so the level needs more than these to be still running
  // afterwards.
  TrayPlay::PlaySolution(game, 8);
  game.Tap("extractor");
  game.Advance(1);
}

void Lose(Game& game) {
  InMidGame(game, 16);
  GamePlayManager::instance->SetGameLose();
}

}  // namespace

SCREEN("Tray/board", [](Game& game) { InMidGame(game, 7); });
SCREEN("Tray/large-board", [](Game& game) { TrayPlay::Start(game, 320); });
SCREEN("Tray/lesson-tap", [](Game& game) { TrayPlay::Start(game, 1); });
SCREEN("Tray/lesson-shuffle", [](Game& game) { TrayPlay::Start(game, 4); });
SCREEN("Tray/full", Lose);

SCREEN("Tray/failed", [](Game& game) {
  // Declining the offer on the full tray is what leads to the failed screen.
  Lose(game);
  game.Tap("noThanks");
});

SCREEN("Tray/pause", [](Game& game) {
  TrayPlay::Start(game, 27);
  game.Tap("pause");
});

SCREEN("Tray/won", [](Game& game) {
  InMidGame(game, 5);
  GamePlayManager::instance->SetGameWin();
  game.Advance(1);
});

SCREEN("Tray/offer", [](Game& game) {
  InMidGame(game, 27);
  game.Tap("suggest");
});

SCREEN("Tray/reward", [](Game& game) {
  TrayPlay::Start(game, 27);
  GamePlayManager::instance->OpenRewardPopup({{Config::SHOPITEM::UNDO, 1}});
});

SCREEN("Tray/shop", [](Game& game) {
  InMidGame(game, 27);
  game.Tap("coins");
});

SCREEN("Tray/how-to", [](Game& game) {
  TrayPlay::Start(game, 27);
  game.Tap("pause");
  game.Tap("howTo");
});

SCREEN("Tray/eight-slots", [](Game& game) {
  TrayPlay::Start(game, 30);
  game.Tap("extraSlot");
  for (const Ref<ItemTile>& tile : GameLevelManager::instance->BoardTiles() | std::views::reverse) {
    // Fills the slots up to 7 with items that all differ, so that no match can clear them. If the
    // last tiles are A, B and A, the loop takes A and B and passes over the second A.
    if (GameLevelManager::instance->listItemSlots.size() < 7 &&
        GameLevelManager::instance->CountItemTileSlot_Have_ItemData(tile->itemData) == 0)
      tile->SetItemTileSuggest();
  }
});
