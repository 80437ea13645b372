#include <gmock/gmock.h>

#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "tests/game/board/powerups/PowerUpPlay.h"

namespace {

using enum DropItemType;

std::vector<SquarePos> Choose(DropItemType type) {
  return MultiColorBoosterConsumer::GetMultiColorBoosterTriggerPositions(type, true, true);
}

}  // namespace

TEST(MultiColor, AloneStrikesTheCommonestKindEvenWhenItIsAGoal) {
  // The holes keep the pieces from falling, and from matching by themselves.
  PlayBoard(LevelPicture(R"(b g b g b g b g b g b
                            # # # # # M # # # # #
                            b g b g b g b g b # b)")
                .Goal(Goal::BlueColor, 50),
            [](Board& board) {
              ASSERT_EQ(board.Count(BlueColor), 12);
              PowerUps().UsePowerBoost({5, 1});
              EXPECT_TRUE(Match3GameplayStateManager::Instance->IsUserInterActionLocked());
              board.Settle();
              EXPECT_EQ(board.Count(BlueColor), 0);
              EXPECT_EQ(Reached(Goal::BlueColor), 12);
              EXPECT_FALSE(Match3GameplayStateManager::Instance->IsUserInterActionLocked());
            });
}

TEST(MultiColor, WithABombSparesTheGoalsAndPrefersTheSecondKind) {
  const LevelPicture level =
      LevelPicture("r y r y r y r y b g b g b").Goal(Goal::RedColor, 9).Goal(Goal::YellowColor, 9);
  PlayBoard(level, [](Board& board) {
    std::map<DropItemType, int> runs;
    for (int run = 0; run < 2000; ++run) ++runs[board.Drop(Choose(Bomb).front())];
    EXPECT_NEAR(runs[GreenColor], 1400, 70);
    EXPECT_EQ(runs[GreenColor] + runs[BlueColor], 2000);

    board.Load(LevelPicture("r y r").Goal(Goal::RedColor, 9).Goal(Goal::YellowColor, 9).Goal(Goal::BlueColor, 9));
    EXPECT_FALSE(Choose(Bomb).empty());
  });
}

TEST(MultiColor, TakesAColourInAllItsFormsButNotWhatIsLockedOrBoxed) {
  PlayBoard(LevelPicture("Boomerang6 g FlyBalloon6 g r g r g r+PinkJelly3"), [](Board& board) {
    const Lock lock = MyBoardManager::Instance->HoldSquare({6, 0}, "test", Forever());
    board.At({8, 0}).PriorObstacle()->allowMultiColorBoosterSelection = false;
    EXPECT_EQ(Choose(RedColor), (std::vector<SquarePos>{{4, 0}, {2, 0}, {0, 0}}));
  });
}

TEST(MultiColor, ItsBombsFireFromTheTopLeftATenthOfASecondApart) {
  PlayBoard(LevelPicture(R"(g # # # # g
                            # # # # # #
                            # # M B # #
                            # # # # # #
                            g # # # # g)"),
            [](Board& board) {
              board.Swap({2, 2}, {3, 2});
              board.game.Until("all are bombs", [&] { return board.Count(GreenColor) == 0; });
              std::vector<double> times;
              for (const SquarePos square : {SquarePos{0, 4}, {5, 4}, {0, 0}, {5, 0}}) {
                EXPECT_EQ(board.Drop(square), Bomb);
                board.game.Until("it fires", [&] { return board.At(square).IsEmpty(); });
                times.push_back(Clock::Now());
              }
              for (size_t i = 1; i < times.size(); ++i) EXPECT_NEAR(times[i] - times[i - 1], 0.1, 0.02);
            });
}

TEST(MultiColor, APairWithNothingToStrikeRefillsBothSquares) {
  PlayBoard(LevelPicture("BlueCup BlueCup\nM B"), [](Board& board) {
    board.Swap({0, 0}, {1, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "BlueCup BlueCup");
  });
}

TEST(MagicWand, StrikesOneKindAndHoldsNothingWhenThereIsNone) {
  PlayBoard(LevelPicture("r g r b"), [](Board& board) {
    MultiColorBoosterConsumer::ConsumeMagicWand({0, 0}, RedColor);
    board.Settle();
    EXPECT_EQ(board.Row(0), ". g . b");

    board.Load(LevelPicture("BlueCup B"));
    MultiColorBoosterConsumer::ConsumeMagicWand({0, 0}, RedColor);
    board.ExpectNothingHeld();
    EXPECT_FALSE(Match3GameplayStateManager::Instance->IsUserInterActionLocked());
  });
}

TEST(MultiColor, WhatItStrikesHitsTheObstaclesAndBlocksBesideIt) {
  const LevelPicture level =
      LevelPicture(R"(M # r SimpleBox3 # r MilkBottlesBlock:3 . # r . . .
                                             # # # #          # # .                  . # # # # #)")
          .With([](CandyLevelData& data) { data.BlueCartoonBlocks = {{12, 1, 3, BlockDirection::Left}}; });
  PlayBoard(level, [](Board& board) {
    board.game.Advance(0.6);
    PowerUps().UsePowerBoost({0, 1});
    board.game.Until("the creature is bitten", [] { return !PowerUpBoard::BlockAt({10, 1}); });
    EXPECT_EQ(board.Count(RedColor), 3) << "the trail bites it, before the candies burst";
    board.Settle();
    EXPECT_EQ(board.Obstacle({3, 1}), ObstacleItemType::SimpleBox2);
    EXPECT_EQ(PowerUpBoard::BlockAt({6, 1})->durability, 2);
  });
}
