#include <algorithm>
#include <ctime>
#include <iostream>

#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/Player.h"
#include "tools/driver/BoardSight.h"

namespace {

// Processor time in milliseconds, without drawing.
struct Cost {
  double total = 0;
  double longestFrame = 0;
};

Cost CostOfSwitchTo(Game& game, const std::string& scene) {
  Cost cost;
  std::clock_t before = std::clock();
  LoadingManager::Instance->Load(scene);
  game.Until("the curtain is open", [&] {
    const double frame = 1000.0 * double(std::clock() - before) / CLOCKS_PER_SEC;
    cost = {cost.total + frame, std::max(cost.longestFrame, frame)};
    before = std::clock();
    return !LoadingManager::Instance->IsLoading();
  });
  std::cout << "to " << scene << ": " << cost.total << " ms, longest frame " << cost.longestFrame << " ms" << std::endl;
  return cost;
}

TEST(SceneSwitch, IsQuickWithARealBoard) {
  Play({.data = Player().Level(3)}, [](Game& game) {
    Manor::GoHome(game);
    for (const std::string scene : {"Match3Scene", "MainScene", "Match3Scene"}) {
      [[maybe_unused]] const Cost cost = CostOfSwitchTo(game, scene);
      EXPECT_EQ(BoardSight::HasBoard(), scene == "Match3Scene");
#ifdef NDEBUG
      EXPECT_LT(cost.total, 500);
      EXPECT_LT(cost.longestFrame, 50);
#endif
      game.Advance(3);
    }
  });
}

}  // namespace
