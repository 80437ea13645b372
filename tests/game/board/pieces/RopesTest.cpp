#include "engine/objects/Scenes.h"
#include "game/board/blocks/ropes/BreakableRopeItemController.h"
#include "game/board/blocks/ropes/BreakableRopeManager.h"
#include "game/board/blocks/ropes/RopeItemController.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "tests/game/board/pieces/ObstacleTest.h"

namespace {

using enum ObstacleItemType;

TEST(Ropes, ADiagonalIsBlockedOnlyWhenBothWaysRoundAre) {
  using Rope = std::pair<SquarePos, ObstacleItemType>;
  const std::tuple<Rope, Rope, bool> cases[] = {
      {{{3, 5}, RopeRight}, {{3, 6}, RopeRight}, true}, {{{3, 5}, RopeUp}, {{4, 5}, RopeUp}, true},
      {{{3, 5}, RopeUp}, {{3, 5}, RopeRight}, true},    {{{4, 6}, RopeLeft}, {{4, 6}, RopeDown}, true},
      {{{3, 5}, RopeRight}, {{4, 5}, RopeUp}, false},   {{{3, 6}, RopeDown}, {{3, 6}, RopeRight}, false}};
  for (const auto& [first, second, isBlocked] : cases) {
    WallTable table;
    for (const auto& [square, type] : {first, second}) table.Add(RopeItemModelFactory::Create(type, square));
    EXPECT_EQ(table.Blocks({3, 5}, {4, 6}), isBlocked);
    EXPECT_EQ(table.Blocks({4, 6}, {3, 5}), isBlocked);
    EXPECT_FALSE(table.Blocks({3, 5}, {5, 5}));
  }
}

TEST(Ropes, ASideHoldsOneRope) {
  PlayBoard(LevelPicture("r+RopeRight g+RopeLeft b"),
            [](Board&) { EXPECT_EQ(Scenes::FindAll<RopeItemController>().size(), 1u); });
}

TEST(Ropes, OnlyBothKindsTogetherShieldABox) {
  const std::pair<const char*, ObstacleItemType> cases[] = {
      {"RopeRight", None}, {"BreakableRopeRight", None}, {"RopeRight+BreakableRopeRight", SimpleBox1}};
  PlayBoard(LevelPicture("r g b"), [&](Board& board) {
    for (const auto& [walls, left] : cases) {
      board.Load(LevelPicture("X r r g r").Legend("X", std::string("SimpleBox1+") + walls));
      SwapAndSettle(board, {4, 0}, {3, 0});
      EXPECT_EQ(board.Obstacle({0, 0}), left) << walls;
    }
  });
}

TEST(Ropes, ASwapIsRefusedUntilTheRopeBreaks) {
  PlayBoard(LevelPicture("r r g+RopeRight r"), [](Board& board) {
    SwapAndSettle(board, {3, 0}, {2, 0});
    EXPECT_EQ(board.Row(0), "r r g r");
    board.Load(LevelPicture("r r g+BreakableRopeRight r"));
    SwapAndSettle(board, {3, 0}, {2, 0});
    EXPECT_EQ(board.Row(0), "r r g r");
    BreakableRopeManager::Instance->DecreaseBreakableRopeBetween({3, 0}, {2, 0});
    board.Swap({3, 0}, {2, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), ". . . g");
  });
}

TEST(Ropes, EachRingBreaksItsOwnSides) {
  std::string picture;
  for (int row = 0; row < 9; ++row) picture += "X X X X X X X X X\n";
  PlayBoard(LevelPicture(picture).Legend("X", ".+BreakableRopeUp+BreakableRopeRight"), [](Board& board) {
    using Ropes = BreakableRopeManager;
    const auto standing = [] { return int(Scenes::FindAll<BreakableRopeItemController>().size()); };
    const std::pair<void (Ropes::*)(SquarePos), int> rings[] = {{&Ropes::TriggerFourthRingBreakableRopePositions, 36},
                                                                {&Ropes::TriggerThirdRingBreakableRopePositions, 28},
                                                                {&Ropes::TriggerSecondRingBreakableRopePositions, 20},
                                                                {&Ropes::TriggerFirstRingBreakableRopePositions, 8},
                                                                {&Ropes::TriggerBaseBreakableRopePositions, 4}};
    for (const auto& [ring, sides] : rings) {
      const int before = standing();
      (*Ropes::Instance.*ring)({4, 4});
      board.game.Advance(0.6f);
      EXPECT_EQ(before - standing(), sides);
    }
    Ropes::Instance->TriggerAllBreakableRopes();
    board.game.Advance(0.6f);
    EXPECT_EQ(standing(), 18) << "those on the board's edge stay";
  });
}

TEST(Ropes, ARocketTearsTheBreakableOneAndLeavesTheOther) {
  PlayBoard(LevelPicture("H g+BreakableRopeRight b+RopeRight+BreakableRopeRight y"), [](Board& board) {
    board.Press({0, 0});
    board.Settle();
    EXPECT_FALSE(Walls::AnyBetween({1, 0}, {2, 0}));
    EXPECT_TRUE(Walls::AnyBetween({2, 0}, {3, 0}));
    EXPECT_FALSE(Walls::BothBetween({2, 0}, {3, 0}));
  });
}

TEST(Ropes, ASwapIsAllowedOnceARocketHasPassed) {
  PlayBoard(LevelPicture("y r r g r\nH b b p+BreakableRopeRight b"), [](Board& board) {
    SwapAndSettle(board, {4, 0}, {3, 0});
    EXPECT_EQ(board.Row(0), "H b b p b");
    board.Press({0, 0});
    board.game.Until("the rope gives way", [] { return !Walls::AnyBetween({3, 0}, {4, 0}); });
    EXPECT_EQ(Scenes::FindAll<BreakableRopeItemController>().size(), 1u) << "it is still tearing";
    board.Settle();
    EXPECT_EQ(board.Row(0), "y r r g r");
    board.Swap({4, 0}, {3, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "y . . . g");
  });
}

TEST(Ropes, WhatRestedOnOneFallsWhenAPowerUpTearsIt) {
  const std::pair<const char*, const char*> cases[] = {{"V", "BlueCup"}, {"B", "BlueCup"}, {"H", "g"}};
  PlayBoard(LevelPicture("r g b"), [&](Board& board) {
    for (const auto& [powerUp, bottom] : cases) {
      board.Load(LevelPicture("BlueCup\ng+BreakableRopeUp\nX").Legend("X", powerUp));
      SitOutDelay(board);
      board.Press({0, 0});
      board.Settle();
      EXPECT_EQ(board.Row(0), bottom) << powerUp;
    }
  });
}

}  // namespace
