#pragma once

#include "game/devtools/leveltools/LevelScanners.h"

// Holds the number of a kind of candy and a list of levels, which authors can enter. Searching does nothing.
class LevelNewCandyFinder final : public Component {
 public:
  static void Describe(Description<LevelNewCandyFinder>& type);

  void FindCandyLevels() {}

  int CandyCode = 0;
  LevelDataList AllLevels;
};

// Has no behaviour. Authors can only mark an object with it.
class CandyFinderFromLevels final : public Component {};
