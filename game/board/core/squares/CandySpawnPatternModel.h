#pragma once

#include <vector>

#include "game/board/core/data/MyBoardItemSquareData.h"

// The running pattern of a spawn square or a cream machine.
class CandySpawnPatternModel {
 public:
  CandySpawnPatternModel() = default;
  explicit CandySpawnPatternModel(const CandySpawnPatternTypeData& data);

  // The next item; a random colour when the list is empty.
  CandySpawnPatternItem PopItem();
  void IncreaseCounter();
  void CandyPatternResetCounter();

  CandySpawnPatternEnumTypes Patterntype = CandySpawnPatternEnumTypes::Loop;
  std::vector<CandySpawnPatternItem> patternItems;
  bool isImmediateSpawnAvailable = false;
  bool isGenerator = false;
  int counter = 0;
};
