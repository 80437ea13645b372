/*
 * Prepares the daily task popup for three pictures: tasks in progress, one task claimed and one
 * swapped for coins, and the popup at level 19. The shared helper fixes which three tasks appear
 * by writing them to the prefs before the popup opens. Progress is reported only after that, while
 * the popup is on the screen.
 */
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/DailyTaskMaster.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Screens.h"

namespace {

void ShowDailyTasks(Game& game, const std::string& first, const std::string& second, const std::string& third) {
  GameSteps::GoHome(game);
  game.Prefs().Set("Level", 20);
  // This check runs before the three slots are written. The names given by the caller therefore
  // have the last word, and the picture doesn't depend on a draw.
  DailyTaskDraw::CheckForTodaysTasks();
  game.Prefs().Set("LoadPrefab0", first);
  game.Prefs().Set("LoadPrefab1", second);
  game.Prefs().Set("LoadPrefab2", third);
  PopupManager::Instance->Show<DailyTaskMaster>({.IsInScene = true});
  game.Advance(1);
}

}  // namespace

SCREEN("DailyTaskMaster", [](Game& game) {
  ShowDailyTasks(game, "RedCandies", "Mallets", "Levels");
  IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType::RedCandy, 200);
  IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType::Mallet, 1);
  IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType::CompleteLevels, 3);
});

SCREEN("DailyTaskMaster/claimed", [](Game& game) {
  ShowDailyTasks(game, "GreenAndYellowCandies", "BombsAndRockets", "ManorTasks");
  game.Prefs().Set("CoinsStorage", 500);
  IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType::MapTasks, 3);
  game.Tap("ManorTasks/claim");
  game.Tap("BombsAndRockets/swapForCoins");
  game.Advance(4);
});

SCREEN("DailyTaskMaster/locked", [](Game& game) {
  GameSteps::GoHome(game);
  // One below the level 20 that ShowDailyTasks stores.
  game.Prefs().Set("Level", 19);
  PopupManager::Instance->Show<DailyTaskMaster>({.IsInScene = true});
  game.Advance(1);
});
