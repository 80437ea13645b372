/*
 * Shows the achievement list with progress and claimed rewards that come from two stored JSON
 * records.
 */
#include "game/ports/AchievementsPort.h"
#include "tools/driver/Game.h"
#include "tools/driver/Screens.h"

SCREEN("AchievementPopup/filled", [](Game& game) {
  GameSteps::GoHome(game);
  // Both records have to be in the preferences before OpenList, so that the list opens filled.
  game.Prefs().Set("ProgressDictKey",
                   R"({"COMPLETE_LEVELS":50,"SPEND_STARS":20,"COMPLETE_TASKS":17,"SPEND_COINS":900})");
  game.Prefs().Set("AchievementDataKey", R"({"achivementProgressDatas":[{"type":0,"Claimed":[true,true,true]},
    {"type":7,"Claimed":[true,true]},{"type":8,"Claimed":[true]},{"type":13,"Claimed":[true,true,true,true]}]})");
  AchievementsPort::Get().OpenList();
});
