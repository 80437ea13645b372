#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/board/core/data/CandyLevelData.h"

// A level written as a picture: a line for each row, the top one first, and a word for each square.
//
//   LevelPicture(R"(r  g  ?+spawn
//                   X  .  b+CrossRope1
//                   #  B  y+exit)")
//       .Legend("X", "SimpleBox2+IceLayer1").Moves(5).Goal(Match3TargetItemEnum::RedColor, 10)
//
// A word consists of one or more of these parts, joined by "+":
//   r g b y p o   candies;  ?  a random one;  .  nothing;  #  a hole in the board
//   H V B M P     the rockets, the bomb, the multi-colour booster, the propeller
//   a name of DropItemType or ObstacleItemType: BlueCup, PinkJelly3, RopeLeft, BackCarpet
//   a name of SquareGroupBlockType with its amount, on the block's top left square: HenBlock:3 (the others are ".")
//   spawn, exit, balloon, noShuffle, noJelly, noCream, noLadybug, turn:2    the flags of a square
//   a word of the legend
// By default, a level has 20 moves, five colours (no orange), no spawners, and a goal that can't be reached.
class LevelPicture {
 public:
  explicit LevelPicture(std::string picture) : picture(std::move(picture)) {}

  LevelPicture& Legend(std::string word, std::string meaning);
  LevelPicture& Moves(int moves);
  LevelPicture& Goal(Match3TargetItemEnum type, int amount);
  // Sets the pieces that fall onto the board. Each is equally likely.
  LevelPicture& Colors(std::vector<DropItemType> kinds);
  // Lets new pieces fall into each column from its top square.
  LevelPicture& Refilled();
  // Changes anything else in the level: blocks with records of their own, portals, areas, patterns, limits.
  LevelPicture& With(std::function<void(CandyLevelData&)> change);

  // Returns the level, without checking whether the game accepts it. Throws if a word is unknown.
  CandyLevelData Data() const;

 private:
  void Place(const std::string& word, MyBoardItemSquareData& square, CandyLevelData& level) const;

  std::string picture;
  std::map<std::string, std::string> legend;
  std::vector<std::function<void(CandyLevelData&)>> changes;
};
