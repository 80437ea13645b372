#include "engine/objects/GameObject.h"
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"
#include "tools/driver/Game.h"
#include "tools/driver/Screens.h"

SCREEN("DevTools/editor", [](Game& game) { game.Open("Match3EditorScene"); });

SCREEN("DevTools/auto-player", [](Game& game) {
  game.Open("Match3Scene");
  game.Advance(1);
  Match3AIAutoPlayer::Instance->Object().Find("autoPanel")->SetActive(true);
});
