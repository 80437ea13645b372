#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"

namespace {

constexpr char kPopup[] = "LevelOutOfMovesPopup";

int Moves() { return Match3LimitsDataManager::Instance->GetRemainingMoves(); }

TEST(LevelOutOfMovesPopup, ItsButtonsBuyWatchAndGiveUp) {
  Play({.data = Player().Level(3).Coins(1000)}, [](Game& game) {
    GameSteps::EnterLevel(game, 3);
    LevelRoad::UntilPlaying(game);
    Match3TutorialController::Instance->EndTutorials();
    const auto movesFrom = [&](const char* button) {
      const int before = Moves();
      if (!game.IsPopupOpen(kPopup)) game.Open(kPopup);
      game.Tap(button);
      game.Advance(3);
      return Moves() - before;
    };
    LevelRoad::Shop shop;
    EXPECT_EQ(movesFrom("playOn"), 5);
    EXPECT_FALSE(game.IsPopupOpen(kPopup));
    const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    EXPECT_LT(coins, 1000);
    {
      LevelRoad::Ads ads;
      EXPECT_EQ(movesFrom("watch"), 5);
      EXPECT_FALSE(game.IsPopupOpen(kPopup));
    }
    EXPECT_EQ(movesFrom("playOn"), 0);
    EXPECT_EQ(shop.opened, 1);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), coins);
    game.Tap("close");
    game.UntilPopup("LevelEnterPopup");
  });
}

}  // namespace
