#include <gtest/gtest.h>

#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "tests/driver/BoardPlay.h"

namespace {

using enum ObstacleItemType;
using enum TriggeredSourceType;

// In seconds. After this time, every layer takes hits again.
constexpr double kRest = 0.7;

ObstacleItemType IceOn(SquarePos square) {
  const ObstacleModelPtr ice = MyChocoKulfiManager::Instance->GetIceObstacle(square);
  return ice ? ice->type : None;
}

TEST(Hits, OnlyTheUppermostLayerIsReachedWhetherItYieldsOrRefuses) {
  struct Case {
    const char* picture;
    TriggeredSourceType source;
    ObstacleItemType obstacleLeft, iceLeft;
  };
  static const Case kCases[] = {
      {"r+IceLayer2", PowerBoost, None, IceLayer1},
      {"SimpleBox2+IceLayer2", PowerBoost, SimpleBox1, IceLayer2},
      {"SimpleBox1+IceLayer2", PowerBoost, None, IceLayer2},
      {"HoneyBee2+IceLayer2", Match, HoneyBee2, IceLayer2},
  };
  PlayBoard(LevelPicture("r"), [](Board& board) {
    for (const Case& test : kCases) {
      SCOPED_TRACE(test.picture);
      board.Load(LevelPicture(test.picture));
      board.game.Advance(kRest);
      board.Hit({0, 0}, test.source);
      board.Settle();
      EXPECT_EQ(board.Obstacle({0, 0}), test.obstacleLeft);
      EXPECT_EQ(IceOn({0, 0}), test.iceLeft);
    }
  });
}

TEST(Hits, ABlockShieldsTheIceUntilItHasGone) {
  PlayBoard(LevelPicture("HenBlock:1 .\nIceLayer2 ."), [](Board& board) {
    const auto hit = [&](TriggeredSourceType source) {
      board.game.Advance(kRest);
      board.Hit({0, 0}, source);
      board.Settle();
    };
    hit(Match);
    EXPECT_FALSE(board.At({0, 0}).IsEmpty());
    hit(Mallet);
    EXPECT_TRUE(board.At({0, 0}).IsEmpty());
    EXPECT_EQ(IceOn({0, 0}), IceLayer2);
    hit(Mallet);
    EXPECT_EQ(IceOn({0, 0}), IceLayer1);
  });
}

TEST(Hits, AroundASquareTheyReachItsSidesAndOnlyABlastPassesADoubleWall) {
  const auto level = LevelPicture("X X X\nX W X\nX X X")
                         .Legend("X", "SimpleBox1")
                         .Legend("W", "SimpleBox1+RopeRight+BreakableRopeRight");
  PlayBoard(level, [](Board& board) {
    board.game.Advance(kRest);
    TriggeringCandyHelpers::TriggerAroundEvent({1, 1}, Neighbor);
    board.Settle();
    EXPECT_EQ(board.Row(2), "SimpleBox1 . SimpleBox1");
    EXPECT_EQ(board.Row(1), ". SimpleBox1 SimpleBox1");
    EXPECT_EQ(board.Row(0), "SimpleBox1 . SimpleBox1");
    TriggeringCandyHelpers::TriggerAroundEvent({1, 1}, PowerBoost);
    TriggeringCandyHelpers::TriggerAroundEvent({0, 0}, PowerBoost);
    board.Settle();
    EXPECT_EQ(board.Row(1), ". SimpleBox1 .");
    EXPECT_EQ(board.Count(SimpleBox1), 5);
  });
}

}  // namespace
