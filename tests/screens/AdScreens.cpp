/*
 * Shows the free coins popup, the list of other apps and a house ad.
 */
#include "engine/device/StandIns.h"
#include "game/core/store/DBKeys.h"
#include "game/services/monetisation/houseads/OfflineAdHandler.h"
#include "tools/driver/Screens.h"

namespace {

// The level and the ad setting are stored before GoHome, so that the home screen already starts
// with them.
void HomeWithAds(Game& game) {
  GameSteps::PrepareStore();
  Preferences::SetInt(GameSteps::kAdsKey, GameSteps::kAdsReady);
  Preferences::SetInt(DBKeys::Level, 11);
  StandIns::AnswerAlways("Ads.Show", "earn");
  GameSteps::GoHome(game);
  game.Advance(2);
  // This popup may open during the two seconds above, and would then lie over the screen to be
  // shown.
  if (game.IsPopupOpen("NotificationAllowPopup")) game.Tap("NotificationAllowPopup/close");
}

SCREEN("FreeCoinsPopup/videos", [](Game& game) {
  HomeWithAds(game);
  game.Open("FreeCoinsPopup");
});

SCREEN("MoreAppsPopup", [](Game& game) {
  game.Open("MoreAppsPopup");
  game.UntilShows("Teatime Jigsaws");
});

SCREEN("HouseAd", [](Game& game) {
  HomeWithAds(game);
  OfflineAdHandler::Instance->ShowINtertitialADForTest();
});

}  // namespace
