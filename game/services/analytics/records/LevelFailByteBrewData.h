#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/ports/EventParameters.h"

// How the board stood when an extra chance was taken.
struct GameExtraChanceTakenCount {
  std::string remainingMoves;
  // Empty for a goal that the level does not have.
  std::array<std::string, 3> targetsRemaining;
};

// The extra chances of the running level. In memory only.
class LevelFailByteBrewData {
 public:
  static inline int ExtraChanceTakenCounter = 0;
  static inline int ExtraChanceTakenCoinCounter = 0;
  static inline int ExtraChanceTakenWatchAdCounter = 0;

  // Both are false for an extra chance that was bought in the store.
  static void TakenExtraChance(bool isCoinExtraChance, bool isWatchAdExtraChance);
  static EventParameters GetExtraChanceData(bool isLevelComplete);
  static void Clear();

 private:
  // Of the first three.
  static inline std::vector<GameExtraChanceTakenCount> remembered;
};
