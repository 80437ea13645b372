#pragma once

#include <span>
#include <string>
#include <vector>

#include "tools/leveltool/LevelTexts.h"
#include "tools/leveltool/PlayResult.h"

// What the plays of one level say about it.
class LevelReport {
 public:
  // `quickResults` are those of a player who does not wait for the board; none when he was not asked.
  LevelReport(int number, LevelWish wish, std::span<const PlayOrder> orders, std::span<const PlayResult> results,
              std::span<const PlayResult> quickResults);

  static std::string Heading();
  // Wins and moves left by tens of levels, without the bonus levels.
  static std::string Summary(std::span<const LevelReport> reports);
  std::string Row() const;
  // How many moves give which win rate.
  std::string MovesForRates() const;
  // Hangs, crashes and errors, each with the seed that repeats it; empty when there were none.
  std::string Troubles() const;

 private:
  std::string OpenGoals() const;
  float WinRate() const { return 100 * float(wins) / float(results.size()); }
  float QuickWinRate() const;
  // Mean over the won plays.
  float MovesLeft() const;

  int number;
  LevelWish wish;
  std::span<const PlayOrder> orders;
  std::span<const PlayResult> results;
  std::span<const PlayResult> quickResults;
  int moves;
  // Of the plays that met the goals, with extra moves or without; the fewest first.
  std::vector<int> movesNeeded;
  // How many of them needed none.
  size_t wins;
};
