#include "engine/time/Random.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "tests/game/board/pieces/Collect.h"

namespace {

constexpr int kSide = 7;

LevelPicture RandomLevel(Random& dice) {
  const std::string kinds[] = {"ChestObstacle1",
                               "DiamondRing2",
                               "LetterBoxCandy1",
                               "?+ChickenFlyBird1",
                               "Clock1",
                               "JarRedBug3",
                               "BlueCup",
                               "Penguin",
                               "LeafAndTeddy",
                               "PinkFruit+PinkJelly1",
                               "Boomerang1",
                               "Boomerang3",
                               "FlyBalloon2",
                               "?+balloon",
                               "B",
                               "H",
                               "V",
                               "P",
                               "M"};
  std::string picture;
  for (int square = 0; square < kSide * kSide; ++square) {
    picture += square >= kSide && dice.NextChance(0.4f) ? kinds[dice.Next(0, int(std::size(kinds)))] : "?";
    if (square >= kSide * (kSide - 1)) picture += "+exit";
    picture += square % kSide == kSide - 1 ? "\n" : " ";
  }
  LevelPicture level(picture);
  for (const Goal goal : {Goal::Balloon, Goal::JarRedBug, Goal::LetterBox, Goal::DiamondRing}) level.Goal(goal, 99);
  return level.Moves(999).Refilled().Colors(
      {DropItemType::BlueColor, DropItemType::GreenColor, DropItemType::YellowColor, DropItemType::OrangeColor});
}

TEST(CollectedKinds, LeaveAQuietBoardAfterHastyRandomPlay) {
  PlayBoard(LevelPicture("r"), [](Board& board) {
    Random dice(5);
    for (int round = 0; round < 6; ++round) {
      SCOPED_TRACE(round);
      board.Load(RandomLevel(dice));
      for (int move = 0; move < 60; ++move) {
        const SquarePos from{dice.Next(0, kSide - 1), dice.Next(0, kSide - 1)};
        Match3UserControls::Instance->OnSwap(from, dice.NextChance(0.5f) ? SquarePos::Up : SquarePos::Right);
        board.game.Advance(dice.Next(0.05f, 0.6f));
      }
      board.game.Advance(3);
      Rest(board);
      board.ExpectNothingHeld();
      for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
        if (!square.HasDropItem() || square.HasObstacleItem()) continue;
        const GameObject& piece = PieceAt(square.pos).Object();
        EXPECT_TRUE(piece.IsActiveInTree()) << square.pos;
        EXPECT_EQ(MyBoardManager::Instance->RealPositionToSquarePosition(piece.Position().XY()), square.pos);
      }
    }
  });
}

}  // namespace
