#include <algorithm>
#include <ctime>
#include <iostream>

#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tools/driver/BoardSight.h"

namespace {

// Processor time without drawing, from `begin` until the curtain has opened on that scene. The limits are those of a
// release build.
void ExpectQuickSwitch(Game& game, const std::string& scene, const std::function<void()>& begin) {
  double total = 0;
  double longestFrame = 0;
  std::clock_t before = std::clock();
  begin();
  game.Until("the curtain is open", [&] {
    const double frame = 1000.0 * double(std::clock() - before) / CLOCKS_PER_SEC;
    total += frame;
    longestFrame = std::max(longestFrame, frame);
    before = std::clock();
    return Scenes::Active().Name() == scene && !LoadingManager::Instance->IsLoading();
  });
  std::cout << "to " << scene << ": " << total << " ms, longest frame " << longestFrame << " ms\n" << std::flush;
#ifdef NDEBUG
  EXPECT_LT(total, 500);
  EXPECT_LT(longestFrame, 50);
#endif
}

TEST(SceneSwitch, IsQuickWithARealBoard) {
  Play({.data = Player().Level(3)}, [](Game& game) {
    Manor::GoHome(game);
    LevelRoad::OpenDoor(game);
    game.Advance(1);
    const Vec2 play = game.PointOf("LevelEnterPopup/play");
    ExpectQuickSwitch(game, "Match3Scene", [&] { game.TapAt(play); });
    EXPECT_TRUE(BoardSight::HasBoard());
    LevelRoad::UntilPlaying(game);
    ExpectQuickSwitch(game, "MainScene", [] { LoadingManager::Instance->LoadMainScene(); });
  });
}

}  // namespace
