#include "tools/driver/Game.h"
#include "tools/driver/Manor.h"
#include "tools/driver/Screens.h"

SCREEN("BoosterRushMainPopUp/streak", [](Game& game) {
  Manor::GoHome(game);
  game.Prefs().Set("BoosterRushWinStreak", 2);
  game.Open("BoosterRushMainPopUp");
  game.UntilShows("2/3");
});

SCREEN("BoosterBagpackPopUp/info", [](Game& game) {
  game.Open("BoosterBagpackPopUp");
  game.Tap("MultiColorBooster/info");
});
