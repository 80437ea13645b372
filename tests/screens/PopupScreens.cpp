/*
 * Shows short and long toast messages and the loader on an otherwise empty popup stage.
 */
#include "engine/time/Clock.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "tools/driver/Screens.h"

namespace {

void ShowToast(Game& game, std::string_view term) {
  game.Open("PopupStage");
  game.Step();
  // The clock stops before the toast appears, so that scaled time can't carry it past the moment
  // to be pictured.
  Clock::SetScale(0);
  ToastMessageController::Show(term);
}

}  // namespace

SCREEN("Toast", [](Game& game) { ShowToast(game, "Please Check Your Internet Connection!"); });
SCREEN("Toast/long", [](Game& game) {
  ShowToast(game, "The cinnamon buns are still in the oven, so please come back to the kitchen a little later!");
});
SCREEN("Loader", [](Game& game) {
  game.Open("PopupStage");
  game.Step();
  ProcessInputBlocker::Instance->OpenProcessLoader();
});
