#include "game/board/blocks/lines/BlockLine.h"
#include "tests/game/board/blocks/Machines.h"

namespace {

using enum TriggeredCandyResultEnum;
using enum TriggeredSourceType;

// A level whose block lies on the first four squares of the bottom row.
LevelPicture Shelf(std::function<void(CandyLevelData&)> addBlock) {
  return LevelPicture(R"(? ? ? ? ?
                         ? ? ? ? ?
                         ? ? ? ? ?
                         . . . . ?)")
      .Refilled()
      .With(std::move(addBlock));
}

LevelPicture Cutter() {
  return Shelf([](CandyLevelData& level) { level.WoodCutterBlocks = {{0, 0, 4, BlockDirection::Right}}; });
}

LevelPicture Greedy() {
  return Shelf([](CandyLevelData& level) { level.BlueCartoonBlocks = {{3, 0, 4, BlockDirection::Left}}; });
}

// A level in which nothing falls, so that no cascade hits the pillar.
LevelPicture Pillar() {
  return LevelPicture(". . . . r").With([](CandyLevelData& level) {
    level.PillerBalloonBlocks = {{0, 0, 4, BlockDirection::Right}};
  });
}

TEST(LongBlocks, RunFromTheirBaseForTwoToFifteenSquares) {
  using Squares = std::vector<SquarePos>;
  EXPECT_EQ(BlockLine({5, 3}, BlockDirection::Left, 3).templatePositions, (Squares{{5, 3}, {4, 3}, {3, 3}}));
  EXPECT_EQ(BlockLine({5, 3}, BlockDirection::Down, 2).templatePositions, (Squares{{5, 3}, {5, 2}}));
  EXPECT_EQ(BlockLine({0, 0}, BlockDirection::Up, 15).templatePositions.back(), (SquarePos{0, 14}));
  for (const int length : {0, 1, 16}) EXPECT_EQ(BlockLine({}, BlockDirection::Up, length).templatePositions, Squares{});
  EXPECT_EQ(BlockLine({}, BlockDirection(7), 3).templatePositions, Squares{});
}

TEST(WoodCutter, OnlyBlastsCutItFromTheFarEndAlsoWhenUsedAgain) {
  PlayBoard(Cutter(), [](Board& board) {
    for (int use = 0; use < 2; ++use) {
      for (const auto source : {Neighbor, Match, Merge, DropDestroy}) EXPECT_EQ(Strike({1, 0}, source), Deny);
      EXPECT_EQ(Strike({1, 0}), Hit);
      EXPECT_EQ(Strike({2, 0}), Deny);
      board.game.Advance(1);
      EXPECT_EQ(Covered(0), "###..");
      EXPECT_EQ(Strike({0, 0}, Mallet), Hit);
      board.game.Advance(1);
      EXPECT_EQ(Covered(0), "##...");
      EXPECT_EQ(Strike({0, 0}), Hit);
      board.game.Advance(0.4);
      EXPECT_EQ(Covered(0), "#....");
      EXPECT_EQ(Strike({0, 0}), Deny);
      ExpectBlocksGone(board, 0);
      board.Load(Cutter());
    }
  });
}

TEST(WoodCutter, TheLastCutMayOvertakeASlowerOne) {
  PlayBoard(Cutter(), [](Board& board) {
    for (int frame = 0; frame < 90; ++frame) {
      board.Hit({0, 0});
      board.game.Step();
      if (Covered(0)[0] == '.') break;
    }
    ExpectBlocksGone(board, 0);
  });
}

TEST(WoodCutter, ALevelThatEndsWhileItLeavesTakesItAlong) {
  PlayBoard(Cutter(), [](Board& board) {
    board.game.Until("it is cut up", [] { return Strike({0, 0}) == Pass; });
    board.Load(LevelPicture("r g r"));
    ExpectBlocksGone(board, 0);
  });
}

TEST(GreedyCreature, BitesInTurnButAtOnceForTheMultiColourAlsoWhenUsedAgain) {
  PlayBoard(Greedy(), [](Board& board) {
    for (int use = 0; use < 2; ++use) {
      EXPECT_EQ(Strike({1, 0}, Match), Deny);
      EXPECT_EQ(Strike({1, 0}, MultiColorBoosterImpect, DropItemType::RedColor), Deny);
      EXPECT_EQ(Strike({1, 0}, Neighbor), Hit);
      board.game.Advance(0.5);
      EXPECT_EQ(Strike({1, 0}, Neighbor), Deny);
      EXPECT_EQ(Covered(0), ".###.");
      for (int bite = 0; bite < 2; ++bite)
        EXPECT_EQ(Strike({3, 0}, MultiColorBoosterImpect, DropItemType::MultiColorBooster), Hit);
      board.game.Advance(0.4);
      EXPECT_EQ(Strike({3, 0}, MultiColorBoosterImpect, DropItemType::MultiColorBooster), Deny);
      ExpectBlocksGone(board, 0);
      board.Load(Greedy());
    }
  });
}

TEST(BalloonPillar, WornSegmentsPassHitsToTheFarEndAlsoWhenUsedAgain) {
  PlayBoard(Pillar(), [](Board& board) {
    const auto strike = [&](int col, int times, TriggeredSourceType source = Neighbor) {
      for (int i = 0; i < times; ++i) {
        EXPECT_EQ(Strike({col, 0}, source), Deny);
        board.game.Advance(0.55);
      }
    };
    for (int use = 0; use < 2; ++use) {
      strike(3, 3, Match);
      for (int i = 0; i < 3; ++i) Strike({3, 0});
      strike(1, 3);
      EXPECT_EQ(Covered(0), "####.") << "the far end has lost two layers";
      strike(1, 1, Mallet);
      EXPECT_EQ(Covered(0), "###..");
      strike(2, 3);
      strike(1, 1);
      EXPECT_EQ(Covered(0), "#....");
      strike(0, 3);
      EXPECT_EQ(board.Row(0), ". . . . r");
      EXPECT_EQ(SquareGroupBlockManager::Instance->SquareGroupBlockTransformRoot->ChildCount(), 0);
      board.Load(Pillar());
    }
  });
}

}  // namespace
