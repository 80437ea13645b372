#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>

#include "game/board/core/data/CandyLevelData.h"

// The rules behind LevelFile::Check. A level's values index the board's storage, so none is taken on trust.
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
  // A block takes the squares from its top left one to the right and downwards.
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
