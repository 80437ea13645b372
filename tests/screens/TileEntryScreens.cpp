/*
 * Registers the scene that offers the tile games, on its own and with a reward effect or an
 * offline message spawned over it.
 */
#include "engine/objects/GameObject.h"
#include "game/minigames/shared/RewardClaimEffectTileMatch_Controller.h"
#include "game/minigames/shared/TileMatchNoInternetPopup.h"
#include "tools/driver/Screens.h"

namespace {

void OverTheChoice(Game& game, const char* part) {
  game.Open("Game");
  // The scene needs a step before its canvas can be found, and the new part needs another before
  // callers use its instance.
  game.Step();
  GameObject::Spawn(part, Scenes::Find("MainCanvas"));
  game.Step();
}

}  // namespace

SCREEN("Tiles/choice", [](Game& game) { game.Open("Game"); });

SCREEN("Tiles/reward-claim", [](Game& game) {
  OverTheChoice(game, "tiles/reward-claim");
  RewardClaimEffectTileMatch_Controller::instance->ForTest();
  game.Advance(2);
});

SCREEN("Tiles/no-internet", [](Game& game) {
  OverTheChoice(game, "tiles/no-internet");
  TileMatchNoInternetPopup::Instance->ShowPopUp();
});
