#include "engine/time/Clock.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"
#include "game/startup/delivery/screens/DownloadCanvasScript.h"
#include "tools/driver/Screens.h"

namespace {

// Starts a download and stops the game's time. The download then pauses after its first bundle, and the picture shows
// it half-way.
void PressAndHalt(Game& game, const std::string& button) {
  game.Tap(button);
  Clock::SetScale(0);
  game.Advance(1);
}

}  // namespace

SCREEN("AllBundleDownloadPopup/choice", [](Game& game) {
  game.Open("AllBundleDownloadPopup");
  game.Get<AllBundleDownloadPopup>()->SetSpecificArea(4);
});

SCREEN("AllBundleDownloadPopup/running", [](Game& game) {
  game.Open("AllBundleDownloadPopup");
  PressAndHalt(game, "allAreas");
});

SCREEN("LevelBundleDownloadPopup/running", [](Game& game) {
  game.Open("LevelBundleDownloadPopup");
  PressAndHalt(game, "download");
});

SCREEN("Home/bundle-buttons", [](Game& game) {
  GameSteps::GoHome(game);
  game.Prefs().Set("ActiveAreaNo", 6);
  DownloadCanvasScript::Instance->CheckForDownloadButton();
  PressAndHalt(game, "download4");
});
