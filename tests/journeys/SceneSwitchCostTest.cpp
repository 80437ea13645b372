#include <algorithm>
#include <ctime>
#include <iostream>

#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tools/driver/BoardSight.h"

namespace {

struct Cost {
  double total = 0;
  double longestFrame = 0;
};

// Measures the processor time, without drawing, from `begin` until the curtain has opened on `scene`.
Cost Measure(Game& game, const std::string& scene, const std::function<void()>& begin) {
  Cost cost;
  std::clock_t before = std::clock();
  begin();
  game.Until("the curtain is open", [&] {
    const double frame = 1000.0 * double(std::clock() - before) / CLOCKS_PER_SEC;
    cost.total += frame;
    cost.longestFrame = std::max(cost.longestFrame, frame);
    before = std::clock();
    return Scenes::Active().Name() == scene && !LoadingManager::Instance->IsLoading();
  });
  std::cout << "to " << scene << ": " << cost.total << " ms, longest frame " << cost.longestFrame << " ms\n"
            << std::flush;
  return cost;
}

// Always true in a debug build, because the limits are those of a release build.
bool IsQuick([[maybe_unused]] const std::vector<Cost>& runs) {
#ifdef NDEBUG
  return std::ranges::min(runs, {}, &Cost::total).total < 500 &&
         std::ranges::min(runs, {}, &Cost::longestFrame).longestFrame < 50;
#else
  return true;
#endif
}

TEST(SceneSwitch, IsQuickWithARealBoard) {
  Play({.data = Player().Level(3)}, [](Game& game) {
    std::vector<Cost> there;
    std::vector<Cost> back;
    GameSteps::GoHome(game);
    // Other tests run at the same time and slow this one down, so only the best run counts.
    for (int run = 0; run < 3 || (run < 12 && !(IsQuick(there) && IsQuick(back))); ++run) {
      LevelRoad::OpenDoor(game);
      game.Advance(1);
      const Vec2 play = game.PointOf("LevelEnterPopup/play");
      there.push_back(Measure(game, "Match3Scene", [&] { game.TapAt(play); }));
      EXPECT_TRUE(BoardSight::HasBoard());
      LevelRoad::UntilPlaying(game);
      back.push_back(Measure(game, "MainScene", [] { LoadingManager::Instance->LoadMainScene(); }));
    }
    EXPECT_TRUE(IsQuick(there));
    EXPECT_TRUE(IsQuick(back));
  });
}

}  // namespace
