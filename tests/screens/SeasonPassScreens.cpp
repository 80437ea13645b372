/*
 * Shows the season pass with different numbers of keys, before and after buying it. Each screen
 * goes through OpenPassWith, then taps or buys its way to the wanted popup.
 */
#include "tests/game/liveops/passes/Passes.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Screens.h"

namespace {

void OpenPassWith(Game& game, int keys, const char* tab = "CafePass") {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 21);
  LevelRoad::GoHome(game);
  // The keys are set before the pass opens, so that it is built with them and doesn't have to
  // catch up.
  Passes::SetKeys(keys);
  Passes::Open(game);
  game.Tap(tab);
  game.Advance(0.6);
}

}  // namespace

SCREEN("SeasonPassUIPanel/running", [](Game& game) { OpenPassWith(game, 15); });
SCREEN("SeasonPassUIPanel/bought", [](Game& game) {
  OpenPassWith(game, 2, "CoinPass");
  Passes::Buy(game, "buyCoin");
  game.Advance(2);
});
SCREEN("SeasonPassUIPanel/missed", [](Game& game) { OpenPassWith(game, 74, "OtherPass"); });
SCREEN("SeasonPassUIPanel/won", [](Game& game) {
  OpenPassWith(game, 74);
  Passes::Buy(game);
  // The chest is claimed after the purchase and leads to the summary. This screen continues past
  // it, while the one for the summary stops there.
  game.Tap("claimChest");
  game.Tap("SeasonPassSummaryPopUp/continue");
  game.Advance(2);
});
SCREEN("SeasonPassSummaryPopUp/all", [](Game& game) {
  OpenPassWith(game, 74);
  Passes::Buy(game);
  game.Tap("claimChest");
  game.Advance(2);
});
SCREEN("SeasonPassHintPopUp/dates", [](Game& game) {
  OpenPassWith(game, 0);
  game.Tap("help");
  game.Advance(2);
});
SCREEN("CookPass_LBPopupController/rows", [](Game& game) {
  OpenPassWith(game, 82);
  game.Tap("ranking");
  game.Advance(4);
});
