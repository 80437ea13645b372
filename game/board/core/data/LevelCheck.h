#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>

#include "game/board/core/data/CandyLevelData.h"

// The rules behind LevelFile::Check. The board uses values of the level file as indexes, so every value is checked
// first.
class LevelCheck {
 public:
  static void CutToFit(CandyLevelData& level);

  explicit LevelCheck(const CandyLevelData& level) : level(level) {}
  std::optional<std::string> FirstProblem();

 private:
  void CheckSquares();
  void CheckKinds();
  void CheckPattern(const std::optional<CandySpawnPatternTypeData>& pattern);
  void CheckBlocks();
  void CheckGroupBlock(const SquareGroupBlockData& block);
  void CheckPlaces();
  // Marks the squares of a block. `left` and `top` are its top left square. Refuses the level if another block covers
  // one of the squares.
  void Cover(int left, int top, int width, int height);
  void CoverLine(int x, int y, BlockDirection direction, int length);
  bool OnBoard(int x, int y, std::string_view what);
  template <class Kind>
  void Known(Kind kind);
  void Refuse(std::string why);

  const CandyLevelData& level;
  std::set<std::pair<int, int>> covered;
  std::optional<std::string> problem;
};
