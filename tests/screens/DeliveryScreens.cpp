#include "engine/web/StagedWeb.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"
#include "game/startup/delivery/screens/DownloadCanvasScript.h"
#include "tools/driver/Screens.h"

namespace {

void PressOnASlowLine(Game& game, const std::string& button) {
  game.Web().Disturb("*4", {.slow = 12}).Disturb("*.standard", {.slow = 12});
  game.Tap(button);
  game.Advance(7);
}

}  // namespace

SCREEN("AllBundleDownloadPopup/choice", [](Game& game) {
  game.Open("AllBundleDownloadPopup");
  game.Get<AllBundleDownloadPopup>()->SetSpecificArea(4);
});

SCREEN("AllBundleDownloadPopup/running", [](Game& game) {
  game.Open("AllBundleDownloadPopup");
  PressOnASlowLine(game, "allAreas");
});

SCREEN("LevelBundleDownloadPopup/running", [](Game& game) {
  game.Open("LevelBundleDownloadPopup");
  PressOnASlowLine(game, "download");
});

SCREEN("Home/bundle-buttons", [](Game& game) {
  Manor::GoHome(game);
  game.Prefs().Set("ActiveAreaNo", 6);
  DownloadCanvasScript::Instance->CheckForDownloadButton();
  PressOnASlowLine(game, "download4");
});
