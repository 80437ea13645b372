#include "tools/leveltool/LevelReport.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

#include "engine/objects/Strings.h"
#include "game/board/core/data/CandyLevelData.h"

namespace {

using End = PlayResult::End;

constexpr int kLastLearningLevel = 20;
constexpr int kRates[] = {10, 20, 30, 40, 50, 60, 70, 80, 90, 95, 100};
constexpr int kTroublesShown = 2;

struct Column {
  std::string_view title;
  size_t width;
};

constexpr Column kColumns[] = {{"level", 5},
                               {"kind", 9},
                               {"moves", 5},
                               {"plays", 5},
                               {"won", 5},
                               {"wanted", 6},
                               {"", 8},
                               {"left", 4},
                               {"shuffles", 8},
                               {"faults", 6},
                               {"open when lost: share of losses, mean missing", 0}};

std::string Line(const std::vector<std::string>& cells) {
  std::string line;
  for (size_t i = 0; i < cells.size(); ++i)
    line += std::string(std::max(kColumns[i].width, cells[i].size()) - cells[i].size(), ' ') + cells[i] + "  ";
  return line.substr(0, line.find_last_not_of(' ') + 1) + "\n";
}

int Percent(size_t part, size_t whole) { return int(std::lround(100.0 * double(part) / double(whole))); }

std::string Mean(int sum, size_t count) {
  if (count == 0) return "-";
  const long tenths = std::lround(10.0 * sum / double(count));
  return Concat(tenths / 10, ".", tenths % 10);
}

// In percent, both ends included.
std::pair<int, int> WantedRate(int number, CandyLevelDifficulty difficulty) {
  using enum CandyLevelDifficulty;
  if (number <= kLastLearningLevel || difficulty == Bonus) return {85, 100};
  return difficulty == HardLevel || difficulty == SuperHardLevel ? std::pair(20, 45) : std::pair(45, 85);
}

bool HadTrouble(const PlayResult& result) { return result.end == End::Crash || result.trouble[0] != 0; }

}  // namespace

LevelReport::LevelReport(int number, CandyLevelDifficulty difficulty, std::span<const PlayOrder> orders,
                         std::span<const PlayResult> results)
    : number(number), difficulty(difficulty), orders(orders), results(results), moves(orders[0].level->totalMoves) {
  for (const PlayResult& result : results) {
    if (result.end == End::GoalsMet) movesNeeded.push_back(result.movesMade);
  }
  std::ranges::sort(movesNeeded);
  wins = size_t(std::ranges::upper_bound(movesNeeded, moves) - movesNeeded.begin());
}

std::string LevelReport::Heading() {
  std::vector<std::string> titles;
  for (const Column& column : kColumns) titles.emplace_back(column.title);
  return Line(titles);
}

std::string LevelReport::Row() const {
  const auto [least, most] = WantedRate(number, difficulty);
  const int won = Percent(wins, results.size());
  const int left = int(wins) * moves - std::accumulate(movesNeeded.begin(), movesNeeded.begin() + long(wins), 0);
  int shuffles = 0;
  for (const PlayResult& result : results) shuffles += result.shuffles;
  const char* const verdict = won < least ? "too hard" : won > most ? "too easy" : "";
  return Line({Concat(number), Strings::Replace(EnumName(difficulty), "Level", ""), Concat(moves),
               Concat(results.size()), Concat(won, "%"), Concat(least, "-", most), verdict, Mean(left, wins),
               Mean(shuffles, results.size()), Concat(std::ranges::count_if(results, HadTrouble)), OpenGoals()});
}

std::string LevelReport::OpenGoals() const {
  std::map<Match3TargetItemEnum, std::vector<int>> missing;
  for (const PlayResult& result : results) {
    for (const PlayResult::OpenGoal& open : result.openGoals) {
      if (open.missing > 0) missing[open.goal].push_back(open.missing);
    }
  }
  std::vector<std::string> goals;
  for (const auto& [goal, amounts] : missing) {
    goals.push_back(Concat(EnumName(goal), " ", Percent(amounts.size(), results.size() - wins), "% ",
                           Mean(std::accumulate(amounts.begin(), amounts.end(), 0), amounts.size())));
  }
  return Strings::Join(goals, ", ");
}

std::string LevelReport::MovesForRates() const {
  std::string line = "       moves for";
  for (const int rate : kRates) {
    const size_t plays = (results.size() * size_t(rate) + 99) / 100;
    line += Concat("  ", rate, "%:", plays <= movesNeeded.size() ? Concat(movesNeeded[plays - 1]) : "-");
  }
  return line + "\n";
}

std::string LevelReport::Troubles() const {
  std::string text;
  int shown = 0;
  for (size_t i = 0; i < results.size() && shown < kTroublesShown; ++i) {
    if (!HadTrouble(results[i])) continue;
    ++shown;
    const char* const what =
        results[i].end == End::Crash ? "crashes, or a frame never ends" : results[i].trouble.data();
    text += Concat("level ", number, " with --seed ", orders[i].seed, ": ", what, "\n");
  }
  return text;
}
