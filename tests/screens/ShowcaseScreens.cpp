/*
 * Shows the pages of the UI kit, so that its widgets, pieces and windows can be seen without
 * playing the game.
 */
#include "tools/driver/Screens.h"

namespace {

// Each tap turns one page: Window(3) opens the first page and taps three times, and Window(0)
// doesn't tap.
auto Window(int page) {
  return [page](Game& game) {
    game.Open("KitWindows");
    for (int turn = 0; turn < page; ++turn) game.Tap("turn");
  };
}

}  // namespace

SCREEN("Showcase", [](Game& game) { game.Open("Showcase"); });
SCREEN("KitWidgets", [](Game& game) { game.Open("KitWidgets"); });
SCREEN("KitWidgets/dropdown", [](Game& game) {
  game.Open("KitWidgets");
  game.Tap("dropdown");
});
SCREEN("KitPieces", [](Game& game) { game.Open("KitPieces"); });
SCREEN("KitScripts", [](Game& game) { game.Open("KitScripts"); });
SCREEN("KitWindows", Window(0));
SCREEN("KitWindows/lives", Window(1));
SCREEN("KitWindows/question", Window(2));
SCREEN("KitWindows/reward", Window(3));
SCREEN("KitWindows/ranking", Window(4));
SCREEN("KitWindows/story", Window(5));
SCREEN("KitWindows/shop", Window(6));
