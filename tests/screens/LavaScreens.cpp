/*
 * Shows the lava quest from its button at home to its result. Each screen first opens a cycle at
 * level 42. The board screens then create the matchmaking data, add wins, choose whether the
 * player rests, climbs or falls, and open the board for a number of seconds.
 */
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestMainPopUp.h"
#include "tests/screens/LavaRoad.h"
#include "tools/driver/Screens.h"

namespace {

void OpenLavaCycle(Game& game) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 42);
  LavaRoad::OpenCycle(game);
}

enum class LavaStep { Rests, Explained, Climbs, Falls };

// `seconds` sets how far the board's animation has run when the picture is taken; 0 shows it as it
// opens.
auto LavaBoard(int wins, LavaStep step, double seconds = 0) {
  return [=](Game& game) {
    OpenLavaCycle(game);
    // The matchmaking data is made before the wins are added, so that they count for this cycle.
    LavaRoad::Quest().OnCheckForNewMatchMakingData();
    LavaRoad::Quest().AddWins(wins);
    // The flag is static, so it is written for each step and not only for Climbs. A value left
    // from before would otherwise start the animation.
    FrozenQuestEvent::canPlayLevelProgressAnimation = step == LavaStep::Climbs;
    // The loss comes after the wins: for the "lost" screen the player falls after 5 of them.
    if (step == LavaStep::Falls) LavaRoad::Quest().OnLevelLose();
    FrozenQuestMainPopUp::Open(step == LavaStep::Explained);
    game.Advance(seconds);
  };
}

}  // namespace

SCREEN("FrozenQuestButton/home", OpenLavaCycle);

SCREEN("FrozenQuestInfoPopUp", [](Game& game) {
  OpenLavaCycle(game);
  FrozenQuestController::Instance->OnButtonClick_Play();
});

SCREEN("FrozenQuestMatchmakingPopUp", [](Game& game) {
  OpenLavaCycle(game);
  FrozenQuestController::Instance->OnCheckForNewMatchmaking();
  game.Advance(6);
});

SCREEN("FrozenQuestMainPopUp", LavaBoard(0, LavaStep::Rests));
SCREEN("FrozenQuestMainPopUp/tutorial", LavaBoard(0, LavaStep::Explained, 1));
SCREEN("FrozenQuestMainPopUp/middle", LavaBoard(3, LavaStep::Climbs, 10));
SCREEN("FrozenQuestMainPopUp/lost", LavaBoard(5, LavaStep::Falls, 4));
// With seven wins the board is given 7 seconds, and the picture is registered under the result
// popup that follows it.
SCREEN("FrozenQuestResultPopUp", LavaBoard(7, LavaStep::Rests, 7));
SCREEN("FrozenQuestHintPopUp", [](Game& game) {
  LavaBoard(0, LavaStep::Rests, 1)(game);
  game.Tap("FrozenQuestMainPopUp/help");
});
