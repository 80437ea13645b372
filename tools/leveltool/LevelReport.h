#pragma once

#include <span>
#include <string>
#include <vector>

#include "tools/leveltool/LevelTexts.h"
#include "tools/leveltool/PlayResult.h"

// Works out the results of one level from its plays.
class LevelReport {
 public:
  // `quickResults` are the plays in which the player moves every two seconds, without waiting until the board is at
  // rest. Empty if there were none.
  LevelReport(int number, LevelWish wish, std::span<const PlayOrder> orders, std::span<const PlayResult> results,
              std::span<const PlayResult> quickResults);

  static std::string Heading();
  // Returns the mean wins and moves left of each ten levels. Bonus levels don't count.
  static std::string Summary(std::span<const LevelReport> reports);
  std::string Row() const;
  // Returns how many moves the level would need for a win rate of 10 %, 20 % and so on.
  std::string MovesForRates() const;
  // Returns the first hangs, crashes and errors, each with the seed that repeats it. Returns an empty text if there
  // were none.
  std::string Troubles() const;

 private:
  std::string OpenGoals() const;
  float WinRate() const { return 100 * float(wins) / float(results.size()); }
  float QuickWinRate() const;
  // Returns the mean number of moves left in the plays that were won.
  float MovesLeft() const;

  int number;
  LevelWish wish;
  std::span<const PlayOrder> orders;
  std::span<const PlayResult> results;
  std::span<const PlayResult> quickResults;
  int moves;
  // How many moves each play needed to meet the goals, the fewest first. Includes lost plays that met them with extra
  // moves.
  std::vector<int> movesNeeded;
  // How many plays met the goals without extra moves.
  size_t wins;
};
