/*
 * Boils the plays of one level down to a row of a text table, the moves needed for several win
 * rates, and a list of troubles. The constructor sorts the move counts of the plays that met the
 * goals, and wins, mean moves left and moves for a rate are all read off this sorted list. A
 * report refers to its orders and results without copying them, so both must outlive it. Heading
 * and Row share one column layout, and Summary joins several reports by tens of levels.
 */
#include "tools/leveltool/LevelReport.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

#include "engine/objects/Strings.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

namespace {

using End = PlayResult::End;

constexpr int kLastLearningLevel = 19;
constexpr float kMaxMovesLeftWhileLearning = 8;
// In percentage points: 90 % against 75 % is within the limit, 90 % against 73 % is not.
constexpr float kMaxLostByQuickPlay = 16;
// A level with fewer plays is never marked with "!". Authors want its wins in a range of about ten per cent, and with
// few plays even a good level would be outside by chance.
constexpr size_t kPlaysToJudge = 200;
constexpr int kLevelsOfARow = 10;
constexpr int kRates[] = {10, 20, 30, 40, 50, 60, 70, 80, 90, 95, 100};
constexpr int kTroublesShown = 2;

struct Column {
  std::string_view title;
  size_t width;
};

// Row must fill its cells in this order, and no line may have more cells than there are columns,
// since Line looks up a width for each cell. A width is a minimum; longer text pushes the rest of
// its line to the right.
constexpr Column kColumns[] = {{"level", 5},    {"new", 16},   {"moves", 5},
                               {"plays", 5},    {"won", 5},    {"quick", 5},
                               {"wanted", 6},   {"left", 4},   {"", 1},
                               {"shuffles", 8}, {"faults", 6}, {"open when lost: share of losses, mean missing", 0}};

std::string Line(const std::vector<std::string>& cells) {
  std::string line;
  for (size_t i = 0; i < cells.size(); ++i)
    line += std::string(std::max(kColumns[i].width, cells[i].size()) - cells[i].size(), ' ') + cells[i] + "  ";
  return line.substr(0, line.find_last_not_of(' ') + 1) + "\n";
}

int Percent(size_t part, size_t whole) { return int(std::lround(100.0 * double(part) / double(whole))); }

// Rounds to tenths first and splits them afterwards, so 2.96 becomes 30 tenths and then "3.0". The
// split needs a number that is not negative.
std::string OneDigit(double number) {
  const long tenths = std::lround(10 * number);
  return Concat(tenths / 10, ".", tenths % 10);
}

std::string Mean(int sum, size_t count) { return count == 0 ? "-" : OneDigit(double(sum) / double(count)); }

// A crashed play may have left no text, so its end is checked too.
bool HadTrouble(const PlayResult& result) { return result.end == End::Crash || result.trouble[0] != 0; }

}  // namespace

// Needs at least one order, and the same level in all of them, because the number of moves is
// taken from the first.
LevelReport::LevelReport(int number, LevelWish wish, std::span<const PlayOrder> orders,
                         std::span<const PlayResult> results, std::span<const PlayResult> quickResults)
    : number(number),
      wish(std::move(wish)),
      orders(orders),
      results(results),
      quickResults(quickResults),
      moves(orders[0].level->totalMoves) {
  for (const PlayResult& result : results) {
    if (result.end == End::GoalsMet) movesNeeded.push_back(result.movesMade);
  }
  std::ranges::sort(movesNeeded);
  // With 20 moves, and 15, 18, 20 and 24 needed, upper_bound stops at 24, so 3 plays are wins.
  wins = size_t(std::ranges::upper_bound(movesNeeded, moves) - movesNeeded.begin());
}

std::string LevelReport::Heading() {
  std::vector<std::string> titles;
  for (const Column& column : kColumns) titles.emplace_back(column.title);
  return Line(titles);
}

std::string LevelReport::Row() const {
  const int won = Percent(wins, results.size());
  // Both ends of the wish belong to it, and the rounded percentage is compared: 96.5 % counts as
  // 97 % and satisfies 97-100.
  const bool isOutside = wish.wins && (won < wish.wins->first || won > wish.wins->second);
  const bool isTooLong = number <= kLastLearningLevel && MovesLeft() > kMaxMovesLeftWhileLearning;
  const bool punishesHaste = !quickResults.empty() && WinRate() - QuickWinRate() > kMaxLostByQuickPlay;
  const bool isMarked = results.size() >= kPlaysToJudge && (isOutside || isTooLong || punishesHaste);
  const std::string wanted = wish.wins ? Concat(wish.wins->first, "-", wish.wins->second) : "-";
  int shuffles = 0;
  for (const PlayResult& result : results) shuffles += result.shuffles;
  return Line({Concat(number), wish.role, Concat(moves), Concat(results.size()), Concat(won, "%"),
               quickResults.empty() ? "-" : Concat(std::lround(QuickWinRate()), "%"), wanted,
               wins == 0 ? "-" : OneDigit(MovesLeft()), isMarked ? "!" : "", Mean(shuffles, results.size()),
               Concat(std::ranges::count_if(results, HadTrouble) + std::ranges::count_if(quickResults, HadTrouble)),
               OpenGoals()});
}

// Divides by the number of quick plays, so Row asks for it only if there are some.
float LevelReport::QuickWinRate() const {
  const auto isWon = [this](const PlayResult& play) { return play.end == End::GoalsMet && play.movesMade <= moves; };
  return 100 * float(std::ranges::count_if(quickResults, isWon)) / float(quickResults.size());
}

float LevelReport::MovesLeft() const {
  if (wins == 0) return 0;
  // The wins are the first entries of the sorted list. For 15, 18 and 20 needed of 20 moves, the
  // sum is 53, and 20 - 53 / 3 leaves about 2.3.
  const int needed = std::accumulate(movesNeeded.begin(), movesNeeded.begin() + long(wins), 0);
  return float(moves) - float(needed) / float(wins);
}

std::string LevelReport::Summary(std::span<const LevelReport> reports) {
  std::map<int, std::vector<const LevelReport*>> rows;
  for (const LevelReport& report : reports) {
    // Subtracting 1 keeps level 20 together with 11: both give row 1, printed as 11-20.
    if (report.wish.wins) rows[(report.number - 1) / kLevelsOfARow].push_back(&report);
  }
  std::string text;
  for (const auto& [row, levels] : rows) {
    float won = 0;
    float left = 0;
    for (const LevelReport* const level : levels) {
      won += level->WinRate() / float(levels.size());
      left += level->MovesLeft() / float(levels.size());
    }
    text += Concat("levels ", row * kLevelsOfARow + 1, "-", (row + 1) * kLevelsOfARow, ": ", std::lround(won),
                   "% won, ", OneDigit(left), " moves left\n");
  }
  return text;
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
    // The share is of the lost plays: with 200 plays, 150 wins and 20 plays short of this goal, it
    // is 40 %.
    goals.push_back(Concat(EnumName(goal), " ", Percent(amounts.size(), results.size() - wins), "% ",
                           Mean(std::accumulate(amounts.begin(), amounts.end(), 0), amounts.size())));
  }
  return Strings::Join(goals, ", ");
}

std::string LevelReport::MovesForRates() const {
  std::string line = "       moves for";
  for (const int rate : kRates) {
    // Rounds up, so that the rate is really reached: 95 % of 30 plays are 28.5, hence 29 plays,
    // and the 29th smallest count is the answer.
    const size_t plays = (results.size() * size_t(rate) + 99) / 100;
    line += Concat("  ", rate, "%:", plays <= movesNeeded.size() ? Concat(movesNeeded[plays - 1]) : "-");
  }
  return line + "\n";
}

std::string LevelReport::Troubles() const {
  std::string text;
  int shown = 0;
  // Both lists share one limit on the troubles shown. Quick plays have the same seeds as the
  // normal ones, so orders[i] fits either list.
  for (const auto& [plays, option] : {std::pair(results, ""), std::pair(quickResults, "--haste 20 ")}) {
    for (size_t i = 0; i < plays.size() && shown < kTroublesShown; ++i) {
      if (!HadTrouble(plays[i])) continue;
      ++shown;
      const char* const what = plays[i].end == End::Crash ? "crashes, or a frame never ends" : plays[i].trouble.data();
      text += Concat("level ", number, " with ", option, "--seed ", orders[i].seed, ": ", what, "\n");
    }
  }
  return text;
}
