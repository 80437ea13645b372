#include <gtest/gtest.h>

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemSetModel.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "tests/driver/Player.h"

namespace {

TEST(LevelStart, EveryTryIsCountedUntilTheDropsAreMadeEasier) {
  Play({.data = Player().Level(31)}, [](Game& game) {
    GameSteps::GoHome(game);
    MyMatch3LevelResultTracker& results = *MyMatch3LevelResultTracker::Instance;
    results.RegisterLevelWinTime();
    GameSteps::EnterLevel(game, 31);
    const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
    EXPECT_EQ(results.Get_TryCount(), 1);
    EXPECT_FALSE(master.IsLevelEasy());
    const auto usualDrops = master.currentDropItemSetModel->dropPosibilities;

    while (!results.IsEasyModeAvailable() && results.Get_TryCount() < 100) results.Increase_TryCount();
    GameSteps::EnterLevel(game, 31);
    EXPECT_TRUE(master.IsLevelEasy());
    EXPECT_NE(master.currentDropItemSetModel->dropPosibilities, usualDrops);
  });
}

TEST(LevelStart, TheCandiesPourInAndATouchSetsThemInTheirPlaces) {
  Play({.data = Player().Level(31)}, [](Game& game) {
    const auto countOutOfPlace = [] {
      int count = 0;
      for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
        const auto* const candy = DropCandyItemContainerController::Instance->GetDropController(square.pos);
        count += candy && candy->Object().LocalPosition().y != 0;
      }
      return count;
    };
    GameSteps::EnterLevel(game, 31);
    game.UntilShows("Goals");
    game.Advance(0.3);
    EXPECT_GT(countOutOfPlace(), 20);
    game.FingerDown({960, 540});
    EXPECT_EQ(countOutOfPlace(), 0);
    game.FingerUp();

    GameSteps::EnterLevel(game, 31);
    game.UntilShows("Goals");
    game.Advance(0.9);
    EXPECT_EQ(countOutOfPlace(), 0);
  });
}

}  // namespace
