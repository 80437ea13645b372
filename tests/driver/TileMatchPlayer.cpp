#include "tests/driver/TileMatchPlayer.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/store/DBKeys.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/pages/UIComplete.h"
#include "game/minigames/tilematch/tutorial/FirstLevelTutorial.h"
#include "game/minigames/tilematch/tutorial/TutorialController.h"
#include "tests/driver/TileMatchSolver.h"
#include "tools/driver/GameSteps.h"

namespace tilematch {

void EnterTileMatch(Game& game, int level) {
  GameSteps::GoHome(game);
  game.Prefs().Set(DBKeys::TileMatchLevel, level);
  TileGames::Load("TileMatch");
  game.UntilScene("TileMatch");
  AwaitBoard(game);
  auto* const lesson = dynamic_cast<FirstLevelTutorial*>(TutorialController::GetTutorial(TutorialID::FirstLevel));
  if (level == 1 || !lesson || !lesson->IsActive()) return;
  lesson->OnSkipButtonClicked();
  AwaitBoard(game);
}

void AwaitBoard(Game& game) {
  game.Step();
  game.Until("the board takes taps", [] {
    return !Scenes::Find("TileMatchLoading(Clone)") && GameController::IsGameActive() &&
           LevelController::IsLevelLoaded() && !LevelController::IsBusy();
  });
}

void TapTile(Game& game, const TileBehavior& tile) {
  game.TapAt(Camera::Main()->WorldToScreen(tile.Object().Position()));
}

bool WinTileMatchLevel(Game& game) {
  const auto taps = SolveTileMatchBoard();
  if (!taps) return false;
  for (const TileBehavior* const tile : *taps) {
    game.Until("the dock has room", [] { return LevelController::SubmitIsAllowed(); });
    TapTile(game, *tile);
    game.Step(4);
    // If the tile above this one was tapped just before, the game takes this tap for the second half of a double tap,
    // and ignores it.
    if (!tile->IsSubmitted()) {
      game.Advance(0.3);
      TapTile(game, *tile);
      game.Step(4);
    }
    if (!tile->IsSubmitted())
      throw DriverFailure("the tile at " + tile->GetElementPosition().ToString() + " was refused");
  }
  game.Until("the level is won", [] { return UIController::GetPage<UIComplete>().IsPageDisplayed(); });
  return true;
}

void LoseTileMatchLevel(Game& game) {
  while (GameController::IsGameActive()) {
    LevelController::Tiles free = LevelController::GetActiveTiles();
    std::erase_if(free, [](const TileBehavior* tile) { return !tile->CanBeTaken(); });
    if (free.empty()) throw DriverFailure("the level could not be lost");
    TapTile(game, **std::ranges::min_element(
                      free, {}, [](const TileBehavior* tile) { return LevelController::Dock().CountTiles(*tile); }));
    game.Step(4);
  }
}

}  // namespace tilematch
