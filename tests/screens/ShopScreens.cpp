/*
 * Shows the shop with all its offers or on the tab for boosters, and the weekly tab of the VIP
 * offer.
 */
#include "game/core/items/Match3BoosterType.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/driver/Game.h"
#include "tools/driver/Screens.h"

SCREEN("Shop_PopUp/all", [](Game& game) {
  game.Open("Shop_PopUp");
  game.Tap("showAll");
});

SCREEN("Shop_PopUp/boosters", [](Game& game) {
  game.Open("PopupStage");
  game.Step();
  // Unlocks a booster before the shop opens, which is why this screen needs the stage first.
  game.Get<UnlockManager>()->Unlock(UnlockType::Booster, int(Match3BoosterType::Mallet));
  game.Get<PopupManager>()->Show("Shop_PopUp");
  game.Tap("boostersTab");
});

SCREEN("VIPOfferNewPopupController/weekly", [](Game& game) {
  game.Open("VIPOfferNewPopupController");
  game.Tap("tab2");
});
