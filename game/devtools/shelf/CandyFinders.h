#pragma once

#include "game/devtools/leveltools/LevelScanners.h"

// The number of a kind of candy and a list of levels, for authors.
class LevelNewCandyFinder final : public Component {
 public:
  static void Describe(Description<LevelNewCandyFinder>& type);

  void FindCandyLevels() {}

  int CandyCode = 0;
  LevelDataList AllLevels;
};

// Only marks an object.
class CandyFinderFromLevels final : public Component {};
