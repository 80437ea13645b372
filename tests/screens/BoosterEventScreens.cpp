#include "tools/driver/Game.h"
#include "tools/driver/Screens.h"

SCREEN("BoosterRushMainPopUp/streak", [](Game& game) {
  game.Prefs().Set("BoosterRushWinStreak", 2);
  game.Open("BoosterRushMainPopUp");
});

SCREEN("BoosterBagpackPopUp/info", [](Game& game) {
  game.Open("BoosterBagpackPopUp");
  game.Tap("MultiColorBooster/info");
});
