#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/board/core/kinds/CandyLevelTypeEnum.h"
#include "tools/leveltool/PlayResult.h"

// What the plays of one level say about it.
class LevelReport {
 public:
  LevelReport(int number, CandyLevelDifficulty difficulty, std::span<const PlayOrder> orders,
              std::span<const PlayResult> results);

  static std::string Heading();
  std::string Row() const;
  // How many moves give which win rate.
  std::string MovesForRates() const;
  // Hangs, crashes and errors, each with the seed that repeats it; empty when there were none.
  std::string Troubles() const;

 private:
  std::string OpenGoals() const;

  int number;
  CandyLevelDifficulty difficulty;
  std::span<const PlayOrder> orders;
  std::span<const PlayResult> results;
  int moves;
  // Of the plays that met the goals, with extra moves or without; the fewest first.
  std::vector<int> movesNeeded;
  // How many of them needed none.
  size_t wins;
};
