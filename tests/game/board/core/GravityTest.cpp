#include <gtest/gtest.h>

#include <set>

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "tests/driver/BoardPlay.h"

namespace {

using enum DropItemType;

constexpr double kFrame = 1.0 / 60;

Match3BoardGravityController& Gravity() { return *Match3BoardGravityController::Instance; }

DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }

void TakeAway(SquarePos square) {
  Containers().DestroyContainerOf(Containers().RemoveContainerAt(square.squareItemModel()));
}

double SecondsUntil(Board& board, const std::function<bool()>& test) {
  const double start = Clock::Now();
  board.game.Until("it happens", test);
  return Clock::Now() - start;
}

void ExpectAllOnTheirSquares() {
  int containers = 0;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance->GetAllSquares()) {
    if (square.IsEmpty()) continue;
    ++containers;
    EXPECT_TRUE(square.IsPlayable() && square.IsStable()) << square.pos;
    const GameObject& object = *Containers().GetContainerObject(square);
    const Vec2 middle = MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square.pos);
    EXPECT_NEAR(Distance(object.Position(), middle), 0, 1e-4) << square.pos;
    EXPECT_EQ(object.LocalScale().x, 1);
  }
  EXPECT_EQ(Containers().containerItemRoot->ChildCount(), containers);
}

TEST(Gravity, AColumnFallsInOneMotionPieceByPiece) {
  PlayBoard(LevelPicture("g\nr\n.\n.\n."), [](Board& board) {
    EXPECT_TRUE(Gravity().FindSquareGravity({0, 0}));
    EXPECT_EQ(board.Drop({0, 0}), RedColor);
    EXPECT_EQ(board.Drop({0, 4}), GreenColor);
    EXPECT_NEAR(SecondsUntil(board, [&] { return board.Drop({0, 1}) == GreenColor; }), 0.075, kFrame);
  });
}

TEST(Gravity, ALandingMatchesOnlyAfterAPauseInWhichTheBoardIsBusy) {
  PlayBoard(LevelPicture("# # r\nr r ."), [](Board& board) {
    Gravity().ActivateGravity();
    board.game.Until("it lands", [&] { return board.At({2, 0}).IsStable(); });
    const double pause = SecondsUntil(board, [&] {
      EXPECT_TRUE(BoardAnimationTrackMaster::Instance->IsAnyPlaying());
      return board.Count(RedColor) == 0;
    });
    EXPECT_NEAR(pause, 0.4, 1.5 * kFrame);
  });
}

TEST(Gravity, APieceThatLandsWhileGravityIsOffStillMatches) {
  PlayBoard(LevelPicture("# # r\nr r ."), [](Board& board) {
    Gravity().ActivateGravity();
    Lock off = Gravity().DeActiveGravity(&Gravity());
    board.Settle();
    off.Release();
    Gravity().ActivateGravity();
    board.Settle();
    EXPECT_EQ(board.Row(0), ". . .");
  });
}

TEST(Gravity, APieceSlidesOnlyWhereNothingComesFromAbove) {
  static const std::pair<const char*, const char*> kCases[] = {
      {"r #\ng .", "g r"},       {"r b\ng .", "g b"},       {"r .\ng .", "g r"},
      {"r #\ng .+spawn", "g y"}, {"r .+spawn\ng .", "g y"}, {"r # #\ng . #\nb p .", "b p r"},
  };
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    for (const auto& [picture, bottomRow] : kCases) {
      board.Load(LevelPicture(picture).Colors({YellowColor}));
      Gravity().ActivateGravity();
      board.Settle();
      EXPECT_EQ(board.Row(0), bottomRow) << picture;
    }
  });
}

TEST(Gravity, SlidesFromOneSquareAlternate) {
  PlayBoard(LevelPicture("# . #\n. g ."), [](Board& board) {
    std::string sides;
    for (int i = 0; i < 4; ++i) {
      DropCandyItemManager::Instance->CreateDropCandy({1, 1}, RedColor, true);
      Gravity().FindSquareGravity({1, 1});
      board.Settle();
      sides += board.At({0, 0}).IsEmpty() ? 'R' : 'L';
      TakeAway({0, 0});
      TakeAway({2, 0});
    }
    EXPECT_TRUE(sides == "LRLR" || sides == "RLRL") << sides;
  });
}

// Draws a level with a piece at the top of a shaft, or of a staircase that goes down to the right.
std::string WayDown(int rows, bool isStraight) {
  std::string picture;
  for (int row = 0; row <= rows; ++row) {
    for (int col = 0; col <= (isStraight ? 0 : rows); ++col)
      picture += row + col == 0 ? "r " : isStraight || col == row ? ". " : "# ";
    picture += "\n";
  }
  return picture;
}

TEST(Gravity, FallsEndOnTheMiddleOfASquareAndKeepTheirSpeed) {
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    for (const bool isStraight : {true, false}) {
      std::vector<double> seconds;
      for (int rows = 1; rows <= 12; ++rows) {
        board.Load(LevelPicture(WayDown(rows, isStraight)));
        const SquarePos foot{isStraight ? 0 : rows, 0};
        Gravity().FindSquareGravity({0, rows});
        seconds.push_back(
            SecondsUntil(board, [&] { return board.Drop(foot) == RedColor && board.At(foot).IsStable(); }));
        ExpectAllOnTheirSquares();
        EXPECT_EQ(Containers().GetContainerController(foot)->lastCurveIndex, 0);
      }
      EXPECT_LT(seconds.back(), 0.65 * 12 * seconds.front());
    }
  });
}

TEST(Gravity, APortalLeadsOnAndItsEntranceIsRefilled) {
  LevelPicture level("r+spawn # .\ng # .");
  level.Colors({BlueColor}).With([](CandyLevelData& data) { data.candyPortalData.push_back({0, 0, 2, 1}); });
  PlayBoard(level, [](Board& board) {
    Gravity().ActivateGravity();
    board.Settle();
    EXPECT_EQ(board.Row(1), "b # r");
    EXPECT_EQ(board.Row(0), "b # g");
    ExpectAllOnTheirSquares();
  });
}

TEST(Gravity, MakesNothingOnABoardThatIsPutAway) {
  // The portal would create this piece again at its exit, with the obstacle on it. On a hidden board that fails.
  LevelPicture level("PurpleChocolate1 # .\n. # .");
  level.With([](CandyLevelData& data) { data.candyPortalData.push_back({0, 0, 2, 1}); });
  PlayBoard(level, [](Board& board) {
    MyCandyLevelMaster::Instance->HideGameBoardInSceen();
    Gravity().ActivateGravity();
    board.game.Advance(2);
    EXPECT_EQ(board.Obstacle({0, 1}), ObstacleItemType::PurpleChocolate1);
  });
}

TEST(Gravity, ACupUnderIceLeavesOnlyWhenTheIceHasGone) {
  PlayBoard(LevelPicture("BlueCup+IceObstacleLayer1\n.+exit"), [](Board& board) {
    Gravity().ActivateGravity();
    board.Settle();
    EXPECT_EQ(board.Drop({0, 0}), BlueCup);
    board.Hit({0, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), ".");
  });
}

TEST(Spawner, APatternComesFirstAndAWonLevelGetsPlainColors) {
  LevelPicture level(".+spawn\n.\n.");
  level.Colors({YellowColor}).With([](CandyLevelData& data) {
    data.squaresItem.back().spawnPattern = {CandySpawnPatternEnumTypes::Once, {{Bomb}, {RedColor}}, false, true};
  });
  PlayBoard(level, [&](Board& board) {
    MyMatch3ItemSpawnController& spawners = *MyMatch3ItemSpawnController::Instance;
    Lock off = spawners.TurnOffAllSpawners(&spawners);
    Gravity().ActivateGravity();
    board.Settle();
    EXPECT_EQ(board.Row(0), ".");
    off.Release();
    spawners.TurnOnAllSpawners();
    board.Settle();
    EXPECT_EQ(board.Row(0) + board.Row(1) + board.Row(2), "Bry");
    EXPECT_FALSE(spawners.IsLimited_Drop(RedColor));
    EXPECT_TRUE(spawners.IsLimited_Drop(GreenColor));

    board.Load(level);
    spawners.SetCheckForAdditionalDropMode();
    Gravity().ActivateGravity();
    board.Settle();
    EXPECT_EQ(board.Count(Bomb), 0);
  });
}

TEST(Spawner, OnlyBothKindsOfRopeKeepItsPiecesOut) {
  const std::pair<std::string, std::string> cases[] = {
      {"RopeUp", "y"}, {"BreakableRopeUp", "y"}, {"RopeUp+BreakableRopeUp", "."}};
  PlayBoard(LevelPicture("r"), [&](Board& board) {
    for (const auto& [ropes, expected] : cases) {
      board.Load(LevelPicture(".+spawn+" + ropes + "\n.").Colors({YellowColor}));
      Gravity().ActivateGravity();
      board.Settle();
      EXPECT_EQ(board.Row(0), expected) << ropes;
      EXPECT_EQ(board.Row(1), expected) << ropes;
    }
  });
}

TEST(Gravity, HastySwapsOnARaggedBoardLeaveNoGapAndNoMatch) {
  LevelPicture level(R"(? ? ? ? ? ? ?
                        ? ? ? ? ? ? ?
                        ? ? # ? # ? ?
                        ? ? ? ? ? ? ?
                        ? ? ? ? ? # ?
                        ? # ? ? ? ? ?
                        ? ? ? ? ? ? ?)");
  PlayBoard(level.Refilled().Moves(900).Colors({RedColor, GreenColor, BlueColor, YellowColor}), [](Board& board) {
    Random hand(3);
    for (int round = 0; round < 12; ++round) {
      for (int swipe = 0; swipe < 15; ++swipe) {
        const SquarePos from{hand.Next(0, 7), hand.Next(0, 7)};
        const SquarePos direction = SquarePos::FourNeighbours[hand.Next(0, 4)];
        if (board.Drop(from) <= RedColor) Match3UserControls::Instance->OnSwap(from, direction);
        board.game.Advance(hand.Next(0.0f, 0.25f));
      }
      board.Settle(60);
      ExpectAllOnTheirSquares();
      for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
        ASSERT_FALSE(square.IsPlayable() && square.IsEmpty()) << square.pos << " in round " << round;
        ASSERT_FALSE(Match3BoardTemplatesManager::Instance->FindFittedTemplate(square.pos)) << square.pos << round;
      }
    }
  });
}

}  // namespace
