/*
 * Shows the booster harvest and the endless treasure at chosen points of their progress. Both go
 * through the same arrival at the event on a fixed date. The progress is written to the prefs
 * before the popup in question opens, and an optional tap then changes the tab or opens a detail.
 */
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tools/driver/Screens.h"

namespace {

void ArriveAtHarvest(Game& game, int cell, int candies) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 40);
  game.Prefs().Set("HarvestActiveCellID", cell);
  game.Prefs().Set("BoosterHarvestCurrentLevelProgress12", candies);
  EventPlay::Arrive(game, "BoosterHarvestEvent", {2027, 3, 4, 9, 0, 0, DateTime::Kind::Utc});
  // Closes whatever the arrival has opened, so that the event's popup or the home button is shown
  // alone. The half second after it gives the popups time to leave.
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  game.Advance(0.5);
}

// Returns the screen's steps, to be run later. The arguments are captured by value, because this
// call has ended by then.
auto HarvestAt(int cell, int candies, std::string tab = {}) {
  return [=](Game& game) {
    ArriveAtHarvest(game, cell, candies);
    game.Open("BoosterHarvestPopUp");
    if (!tab.empty()) game.Tap(tab);
  };
}

auto TreasureAt(const char* counter, int taken, std::string tab = {}) {
  return [=](Game& game) {
    ArriveAtHarvest(game, 1, 0);
    // Set after the arrival, but before the popup opens. The caller names the counter, since the
    // sale and booster tabs count their rewards apart.
    game.Prefs().Set(counter, taken);
    game.Open("EndlessTreasureController");
    if (!tab.empty()) game.Tap(tab);
  };
}

}  // namespace

SCREEN("BoosterHarvestPopUp", HarvestAt(1, 0));
SCREEN("BoosterHarvestPopUp/middle", HarvestAt(8, 41));
SCREEN("BoosterHarvestPopUp/coin", HarvestAt(8, 41, "coinTab"));
SCREEN("BoosterHarvestPopUp/premium", HarvestAt(8, 41, "premiumTab"));
SCREEN("BoosterHarvestPopUp/end", HarvestAt(27, 0));
SCREEN("BoosterHarvestPopUp/dates", HarvestAt(8, 41, "BoosterHarvestPopUp/clock"));
SCREEN("BoosterHarvestButton/home", [](Game& game) { ArriveAtHarvest(game, 8, 41); });

SCREEN("EndlessTreasureController", TreasureAt("totalSaleOfferCollectedRewardCount", 0));
SCREEN("EndlessTreasureController/middle", TreasureAt("totalSaleOfferCollectedRewardCount", 9));
SCREEN("EndlessTreasureController/end", TreasureAt("totalBoosterTreasureCollectedRewardCount", 18, "boosterTab"));
