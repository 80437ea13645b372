/*
 * Shows the booster rush during a winning streak, and the booster bag with one booster's info
 * open.
 */
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Screens.h"

SCREEN("BoosterRushMainPopUp/streak", [](Game& game) {
  GameSteps::GoHome(game);
  game.Prefs().Set("BoosterRushWinStreak", 2);
  game.Open("BoosterRushMainPopUp");
  // The stored streak of 2 must appear as progress.
  game.UntilShows("2/3");
});

SCREEN("BoosterBagpackPopUp/info", [](Game& game) {
  game.Open("BoosterBagpackPopUp");
  game.Tap("MultiColorBooster/info");
});
