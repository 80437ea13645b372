/*
 * Plays a cutscene up to a chosen moment and leaves it there, to show a thought, a thing or the
 * opening dialogue.
 */
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Screens.h"

namespace {

void ReadUpTo(Game& game, std::string_view cutscene, const std::string& words) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 5);
  GameSteps::GoHome(game);
  CutsceneManager::Instance->PlayCutsceneByName(cutscene);
  // Looks for `words` once a second and answers the cutscene in between. If they never appear, the
  // loop ends with the cutscene.
  for (game.Advance(1); Cutscenes::IsRunning() && !game.Find(words); game.Advance(1)) Cutscenes::Answer(game);
}

SCREEN("Dialogue/thought", [](Game& game) { ReadUpTo(game, "parlour-window-after", "EmotionLocater/cloud/picture"); });
SCREEN("Dialogue/thing", [](Game& game) { ReadUpTo(game, "june-extra-before", "things/picture"); });
SCREEN("Dialogue/opening", [](Game& game) { ReadUpTo(game, "gamestart", "nameL1"); });

}  // namespace
