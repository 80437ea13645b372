#include <gtest/gtest.h>

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/pieces/drops/DropCandyItemSetModel.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "tests/driver/Player.h"

namespace {

TEST(LevelStart, EveryTryIsCountedUntilTheDropsAreMadeEasier) {
  Play({.data = Player().Level(31)}, [](Game& game) {
    Manor::GoHome(game);
    MyMatch3LevelResultTracker& results = *MyMatch3LevelResultTracker::Instance;
    results.RegisterLevelWinTime();
    Manor::EnterLevel(game, 31);
    const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
    EXPECT_EQ(results.Get_TryCount(), 1);
    EXPECT_FALSE(master.IsLevelEasy());
    const auto usualDrops = master.currentDropItemSetModel->dropPosibilities;

    while (!results.IsEasyModeAvailable() && results.Get_TryCount() < 100) results.Increase_TryCount();
    Manor::EnterLevel(game, 31);
    EXPECT_TRUE(master.IsLevelEasy());
    EXPECT_NE(master.currentDropItemSetModel->dropPosibilities, usualDrops);
  });
}

}  // namespace
