#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/ports/EventParameters.h"

// The remaining moves and goals of the board when the player took an extra chance.
struct GameExtraChanceTakenCount {
  std::string remainingMoves;
  // How much is left of each goal. An entry is empty if the level has fewer goals.
  std::array<std::string, 3> targetsRemaining;
};

// Counts the extra chances in the running level: more moves after the player has run out of them. Kept in memory only.
class LevelFailByteBrewData {
 public:
  static inline int ExtraChanceTakenCounter = 0;
  static inline int ExtraChanceTakenCoinCounter = 0;
  static inline int ExtraChanceTakenWatchAdCounter = 0;

  // Counts one extra chance. Both parameters are false if it was bought in the app store.
  static void TakenExtraChance(bool isCoinExtraChance, bool isWatchAdExtraChance);
  static EventParameters GetExtraChanceData(bool isLevelComplete);
  static void Clear();

 private:
  // The board at each of the first three extra chances.
  static inline std::vector<GameExtraChanceTakenCount> remembered;
};
