#pragma once

#include <vector>

#include "game/board/core/data/MyBoardItemSquareData.h"

// The items that a spawn square or a cream machine makes, and which of them comes next.
class CandySpawnPatternModel {
 public:
  CandySpawnPatternModel() = default;
  explicit CandySpawnPatternModel(const CandySpawnPatternTypeData& data);

  // Returns the next item, or a random candy if the list is empty.
  CandySpawnPatternItem PopItem();
  void IncreaseCounter();
  void CandyPatternResetCounter();

  CandySpawnPatternEnumTypes Patterntype = CandySpawnPatternEnumTypes::Loop;
  std::vector<CandySpawnPatternItem> patternItems;
  bool isImmediateSpawnAvailable = false;
  bool isGenerator = false;
  int counter = 0;
};
