/*
 * Opens the developer tools for pictures. The two scene screens set the development-build flag
 * before they open their scene, while the others come home through Developer first and then select
 * an entry or enter a staff code. The code has to be entered before the pass panel is tapped.
 */
#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "tests/driver/Developer.h"
#include "tools/driver/Game.h"
#include "tools/driver/Screens.h"

SCREEN("DevTools/editor", [](Game& game) {
  System::SetDevelopmentBuild(true);
  game.Open("Match3EditorScene");
});

SCREEN("DevTools/auto-player", [](Game& game) {
  System::SetDevelopmentBuild(true);
  game.Open("Match3Scene");
  game.Advance(1);
});

SCREEN("DevTools/home", [](Game& game) { Developer::ComeHome(game); });

SCREEN("MansionPopupTest", [](Game& game) {
  Developer::ComeHome(game);
  Developer::Select(game, "ScoresTest");
});

SCREEN("MansionPopupTest/quests", [](Game& game) {
  Developer::ComeHome(game);
  Developer::Select(game, "Quest");
});

SCREEN("DevTools/staff", [](Game& game) {
  Developer::ComeHome(game);
  Developer::EnterStaffCode(game, "2468");
});

SCREEN("DevTools/passes", [](Game& game) {
  Developer::ComeHome(game);
  Developer::EnterStaffCode(game, "2468");
  game.Tap("passPanel");
});
