#include "engine/objects/GameObject.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "tests/game/board/blocks/BlockPlay.h"

namespace {

using enum ObstacleItemType;

MyChocoKulfiManager& Floor() { return *MyChocoKulfiManager::Instance; }

ObstacleItemType IceOn(SquarePos square) {
  const ObstacleModelPtr ice = Floor().GetIceObstacle(square);
  return ice ? ice->type : None;
}

// A level of one row, with a lolly under its first two squares.
LevelPicture LollyUnder(const std::string& row) {
  return LevelPicture(row).Goal(Goal::ChocoKulfi, 9).With([](CandyLevelData& level) {
    level.ChocoKulfis = {{1, 0, ChocoKulfiEnum::ChocoKulfi2x1H}};
  });
}

LevelPicture Bucket(const std::string& picture, SquarePos at, int lollies) {
  return LevelPicture(picture).Goal(Goal::ChocoKulfi, 9).With([=](CandyLevelData& level) {
    level.ChocoKulfiBuckets = {{at.SquareCol, at.SquareRow, lollies, 1}};
  });
}

bool IsLollyShown() { return Floor().GetChocoKulfis().begin()->second->IsActive(); }

TEST(Kulfi, IsFreedWithItsLastIceAndSparesAPowerUp) {
  PlayBoard(LollyUnder("r+IceLayer1 H+IceLayer3 g"), [](Board& board) {
    board.game.Advance(0.6);
    board.Hit({0, 0}, TriggeredSourceType::Neighbor);
    EXPECT_EQ(IceOn({0, 0}), IceLayer1);
    board.Hit({0, 0});
    board.Settle();
    EXPECT_EQ(IceOn({0, 0}), None);
    for (const ObstacleItemType left : {IceLayer2, IceLayer1, None}) {
      EXPECT_TRUE(Floor().ContainsChocoKulfi({0, 0}));
      board.Hit({1, 0});
      board.game.Advance(0.3);
      board.Hit({1, 0}, TriggeredSourceType::Merge);
      EXPECT_EQ(IceOn({1, 0}), left) << "two hits within 0.5 s count as one";
      board.game.Advance(0.3);
    }
    board.Settle();
    EXPECT_EQ(board.Row(0), ". H g");
    EXPECT_EQ(Counted(Goal::ChocoKulfi), 1);
    EXPECT_EQ(Floor().ChocoKulfiRoot->ChildCount(), 0);
  });
}

TEST(Kulfi, ShowsUnlessAllItsSquaresAreCovered) {
  PlayBoard(LollyUnder("IceLayer3 IceLayer3"), [](Board& board) {
    EXPECT_TRUE(IsLollyShown());
    board.Load(LollyUnder("IceLayer2 IceLayer2"));
    EXPECT_FALSE(IsLollyShown());
    Hammer(board, 1, {0, 0});
    EXPECT_TRUE(IsLollyShown());

    board.Load(LollyUnder("MilkBottlesBlock:1 .\nIceLayer1 IceLayer1"));
    EXPECT_FALSE(IsLollyShown() || Floor().GetIceObstacleObject({0, 0})->IsActive());
    Hammer(board, 1, {0, 0});
    EXPECT_TRUE(IsLollyShown() && Floor().GetIceObstacleObject({0, 0})->IsActive());
    EXPECT_EQ(IceOn({0, 0}), IceLayer1);
  });
}

TEST(Bucket, SpreadsIceAndHidesItsLolliesUnderIt) {
  const std::string field = R"(. . IceLayer1 IceLayer3 . .
                               . . . . . .
                               . . . . HenBlock:3 .
                               # . . . . .
                               . . . . . .
                               . . . SunFlower3 . .)";
  PlayBoard(Bucket(field, {2, 3}, 4), [](Board& board) {
    Floor().LockIce({2, 0});
    Hammer(board, 1, {2, 3});
    board.Settle();
    EXPECT_EQ(Floor().iceObstacleModels.size(), 24u - 4 - 1 - 1 - 1)
        << "without the hen's, the hole, the sunflower's and the locked one";
    EXPECT_EQ(IceOn({2, 5}), IceLayer2);
    EXPECT_EQ(IceOn({3, 5}), IceLayer3);
    EXPECT_EQ(Floor().GetChocoKulfis().size(), 4u);
    for (const auto& [square, lolly] : Floor().ChocoKulfisByPosition)
      EXPECT_TRUE(IceOn(square) != None || Floor().IsIceLocked(square)) << square;
    EXPECT_EQ(Counted(Goal::ChocoKulfi), 0);
    EXPECT_FALSE(Match3MyTargetItemManager::Instance->IsIceBucketTweenActive());
  });
}

TEST(Bucket, TheLastMoveIsNotJudgedWhileItTipsOver) {
  LevelPicture level(". .\n. .");
  level.Moves(1).Goal(Goal::ChocoKulfi, 1).With([](CandyLevelData& data) { data.ChocoKulfiBuckets = {{0, 1, 3, 1}}; });
  PlayBoard(level, [](Board& board) {
    const auto state = Match3GameplayStateManager::Instance;
    Hammer(board, 1);
    Match3LimitsDataManager::Instance->TriggerMove();
    board.game.Until("the level has ended", [&] { return state->HasEnded(); });
    EXPECT_TRUE(state->IsComplete()) << "the lolly that finds no room meets the goal";
  });
}

TEST(Bucket, CreditsWhatFindsNoRoomAndNothingWhenItIsEmpty) {
  PlayBoard(BlockLevel(), [](Board& board) {
    for (const auto& [held, placed] : {std::pair{5, 2}, {0, 0}}) {
      board.Load(Bucket(". .\n. .", kMain, held));
      Hammer(board, 1);
      board.Settle();
      EXPECT_EQ(int(Floor().GetChocoKulfis().size()), placed);
      EXPECT_EQ(Counted(Goal::ChocoKulfi), held - placed);
    }
  });
}

}  // namespace
