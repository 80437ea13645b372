#pragma once

#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "tests/driver/LevelPicture.h"
#include "tests/driver/Play.h"

// A level in the running game, entered as the editor does it: no start-up screens, no goals panel, no life spent.
// Hints, and with them the shuffle of a board without a move, are off until the hints manager's Initilized().
//
//   PlayBoard(LevelPicture("r r g r"), [](Board& board) {
//     board.Swap({3, 0}, {2, 0});
//     board.Settle();
//     EXPECT_EQ(board.Row(0), ". . . g");
//   });
class Board {
 public:
  Board(Game& game, const LevelPicture& level);

  // Puts another level in its place. Much cheaper than another PlayBoard: use it for tables of cases.
  void Load(const LevelPicture& level);

  // With a finger. They return when it is lifted, while the board still moves.
  void Swap(SquarePos from, SquarePos to);
  void Press(SquarePos square);
  // Through the hit dispatcher. Obstacles refuse hits for about 0.5 s after they were made, and after each hit.
  void Hit(SquarePos square, TriggeredSourceType source = TriggeredSourceType::PowerBoost,
           DropItemType cause = DropItemType::None);
  // Until for a moment no animation runs, no square is locked and no area moves.
  void Settle(double limit = 30);

  MyBoardItemSquareModel& At(SquarePos square) const;
  DropItemType Drop(SquarePos square) const;
  // The top one; floor ice, ropes, belts and carpet are kept by their managers.
  ObstacleItemType Obstacle(SquarePos square) const;
  // Pieces and obstacles in the words of LevelPicture, one blank apart: "r . b+CrossRope1 #".
  std::string Row(int row) const;
  int Count(DropItemType type) const;
  int Count(ObstacleItemType type) const;
  // Fails the test when a square is locked or an animation key is left.
  void ExpectNothingHeld() const;

  Game& game;
};

// Ends by letting the board settle and expecting that nothing is held.
void PlayBoard(const LevelPicture& level, const std::function<void(Board&)>& body, const PlayOptions& options = {});
