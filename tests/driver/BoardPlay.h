#pragma once

#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "tests/driver/LevelPicture.h"
#include "tests/driver/Play.h"

// Plays a level in the running game. It starts as in the level editor: without start-up screens or goals panel, and
// without costing a life. The game shows no hints and doesn't shuffle a board without a move. To switch both on, call
// Initilized() of GameplayCandyHintsManager.
//
//   PlayBoard(LevelPicture("r r g r"), [](Board& board) {
//     board.Swap({3, 0}, {2, 0});
//     board.Settle();
//     EXPECT_EQ(board.Row(0), ". . . g");
//   });
class Board {
 public:
  Board(Game& game, const LevelPicture& level);

  // Replaces the level. This is much faster than another PlayBoard, so use it for tables of cases.
  void Load(const LevelPicture& level);

  // These two move a finger. They return when it is lifted, while the pieces may still move.
  void Swap(SquarePos from, SquarePos to);
  void Press(SquarePos square);
  // Hits a square directly, as a power-up does. An obstacle ignores hits for about 0.5 s after it was made, and after
  // each hit.
  void Hit(SquarePos square, TriggeredSourceType source = TriggeredSourceType::PowerBoost,
           DropItemType cause = DropItemType::None);
  // Waits until the board has been still for a moment: no animation runs, no square is locked and no area moves.
  void Settle(double limit = 30);

  MyBoardItemSquareModel& At(SquarePos square) const;
  DropItemType Drop(SquarePos square) const;
  // Returns the top obstacle, or None. Floor ice, ropes, belts and carpets don't count, because they have their own
  // managers.
  ObstacleItemType Obstacle(SquarePos square) const;
  // Returns the pieces and obstacles of a row in the words of LevelPicture, for example "r . b+CrossRope1 #". Row 0 is
  // at the bottom.
  std::string Row(int row) const;
  int Count(DropItemType type) const;
  int Count(ObstacleItemType type) const;
  // Fails the test if a square is still locked, or an animation key is still held.
  void ExpectNothingHeld() const;

  Game& game;
};

// Starts the game in this level and runs `body`. Then waits until the board is still, and checks that nothing is
// locked.
void PlayBoard(const LevelPicture& level, const std::function<void(Board&)>& body, const PlayOptions& options = {});
