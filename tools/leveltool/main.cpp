/*
 * Checks level files and lets the automatic player play them, as the command line asks. Parse
 * turns the words into a Request, ReadAll loads the levels and collects their problems, and Play
 * makes the orders, hands them to PlayAll and prints a LevelReport for each level. The App that
 * ReadAll needs is gone before Play begins, which matters because PlayAll must not be called with
 * a running game. Orders and results stay in the same sequence throughout, and Play finds a
 * level's share by position alone. Misuse travels as std::invalid_argument and ends in an exit
 * code of its own.
 */
#include <charconv>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <map>
#include <optional>
#include <set>
#include <stdexcept>
#include <thread>

#include "engine/files/Assets.h"
#include "engine/files/TempFolder.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/data/CandyLevelsAllInfo.h"
#include "game/board/core/data/LevelFile.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"
#include "game/devtools/leveltools/LevelRules.h"
#include "tools/leveltool/LevelReport.h"
#include "tools/leveltool/PlayPool.h"

namespace {

constexpr char kUsage[] =
    R"(usage: tools/levels check [LEVELS]             holds the files against the rules for authors
       tools/levels play [LEVELS] [OPTIONS]    the semi-professional player plays them; lost plays go on with more moves
       tools/levels table [OPTIONS]            checks and plays all, and writes the table that lies beside them;
                                               "quick" are the wins of who moves every two seconds, as with --haste 20;
                                               from 200 plays on a "!" marks what lies outside the wins that its
                                               author wants, and where quick play costs more than 16 points

  LEVELS       numbers and ranges such as 7 12-20; all of the catalogue unless said
  --plays N    of each level: 30, for the table 200
  --cores N    all unless said
  --moves N    in place of each level's own
  --ample N    lost plays go on up to so many moves: 70, for the table 0
  --haste N    moves every N tenths of a second, whether or not the board has come to rest
  --seed N     of each level's first play; the others count on
  --each 1     writes a line for every play: where no rule changed, two builds write the same
)";
constexpr char kTable[] = "content/collections/ScriptableLevels/analysis.txt";
constexpr char kServed[] = "build/server/tandrel/tilvessa/android/LevelData/A/Level";
constexpr int kMisused = 2;
// In seconds, whereas --haste counts tenths. It must stay equal to the "--haste 20" that
// LevelReport::Troubles prints, or the printed command would not repeat the play.
constexpr float kQuickHaste = 2;

struct Request {
  std::string task;
  std::set<int> numbers;
  int plays = 30;
  int cores = int(std::thread::hardware_concurrency());
  // 0 keeps each level's own number.
  int moves = 0;
  int ample = 70;
  int seed = 1;
  // In tenths of a second. 0 lets the player wait until the board is at rest.
  int haste = 0;
  int each = 0;

  bool IsTable() const { return task == "table"; }
};

// A level can have problems and still be playable, so `problems` may be filled while `data` is
// set.
struct Level {
  int number;
  // Null if the game would refuse the level.
  std::shared_ptr<CandyLevelData> data;
  std::vector<std::string> problems;
};

void Print(const std::string& text) { std::fputs(text.c_str(), stdout); }

// Accepts a word only if all of it is a number: "12a" stops before the end, and a number too large
// for an int is an error. The minus sign has to be ruled out separately, because from_chars reads
// it.
std::optional<int> NumberIn(std::string_view word) {
  int number = 0;
  const auto [end, error] = std::from_chars(word.begin(), word.end(), number);
  return error == std::errc() && end == word.end() && number >= 0 ? std::optional(number) : std::nullopt;
}

// A single number such as "7" is a range whose front and back are the same element. "20-12" and
// "1-2-3" are refused, and nothing is inserted then.
bool AddRange(std::set<int>& numbers, std::string_view word) {
  const std::vector<std::string> ends = Strings::Split(word, '-');
  const std::optional<int> first = NumberIn(ends.front());
  const std::optional<int> last = NumberIn(ends.back());
  if (!first || !last || *first > *last || ends.size() > 2) return false;
  for (int number = *first; number <= *last; ++number) numbers.insert(number);
  return true;
}

// Throws std::invalid_argument if the words are wrong.
Request Parse(std::span<char*> words) {
  const auto refuse = [](const auto&... why) { throw std::invalid_argument(Concat(why...)); };
  // The empty message makes main print the whole usage text.
  if (words.empty()) refuse("");
  // The defaults of the task have to be set before the options are read, so that an option can
  // still replace them.
  Request request = words[0] == std::string_view("table") ? Request{.plays = 200, .ample = 0} : Request{};
  request.task = words[0];
  // The pointers lead into `request`, so that one loop can store the value of any option.
  const std::map<std::string_view, int*> options = {{"--plays", &request.plays}, {"--cores", &request.cores},
                                                    {"--moves", &request.moves}, {"--ample", &request.ample},
                                                    {"--seed", &request.seed},   {"--haste", &request.haste},
                                                    {"--each", &request.each}};
  for (size_t i = 1; i < words.size(); ++i) {
    const auto option = options.find(words[i]);
    if (option == options.end()) {
      if (request.task == "table") refuse("table takes all levels, and no \"", words[i], "\"");
      if (!AddRange(request.numbers, words[i]))
        refuse("\"", words[i], "\" is no option, no level and no range such as 12-20");
      continue;
    }
    // Moves on to the word after the option, which the loop then doesn't see as a level. If the
    // option is the last word, there is no value and it is refused.
    const std::optional<int> value = ++i < words.size() ? NumberIn(words[i]) : std::nullopt;
    if (!value) refuse(option->first, " takes a number");
    *option->second = *value;
  }
  const bool isTask = request.task == "check" || request.task == "play" || request.task == "table";
  if (!isTask) refuse("there is no \"", request.task, "\"");
  // Without --cores, this also catches a machine whose number of cores is unknown, since
  // hardware_concurrency returns 0 there.
  if (request.plays == 0 || request.cores == 0) refuse("--plays and --cores begin at 1");
  return request;
}

// Returns the level's file as players get it: from the content server's folder if it is there, or else from the game.
// Returns an empty text if there is none.
std::string TextOf(int number) {
  std::ifstream served(Setup::ProjectFolder() / Concat(kServed, number, ".json"));
  if (served) return {std::istreambuf_iterator(served), {}};
  const std::string path = LoadLevelFromScriptable::PathOf(number);
  return Assets::Exists<std::string>(path) ? *Assets::Load<std::string>(path) : "";
}

Level Read(int number) {
  const std::string text = TextOf(number);
  if (text.empty()) return {number, nullptr, {"there is no file"}};
  const auto data = std::make_shared<CandyLevelData>();
  if (!Json::ReadInto(*data, text)) return {number, nullptr, {Json::Error()}};
  std::vector<std::string> problems = LevelRules::ProblemsOf(*data);
  // The problems are kept even if the level is refused, so that PrintProblems can show them.
  return {number, LevelFile::Check(*data) ? nullptr : data, std::move(problems)};
}

std::vector<Level> ReadAll(const std::set<int>& numbers) {
  // Declared before the App, so that the folder is removed only after the App has ended.
  const TempFolder data;
  const App app({.content = Setup::GameContent(), .dataFolder = data.Path()});
  // Levels that were asked for are read even if the catalogue doesn't list them; the catalogue
  // only fills in when none were named. The set drops duplicates and sorts by number.
  std::set<int> listed = numbers;
  if (const auto catalogue = LoadLevelFromScriptable::GetLevelInfoCollection()) {
    for (const CandyLevelInfo& info : catalogue->candyLevelInfos) {
      if (info.canyLeveltype == CandyLevelTypeEnum::MainUser && numbers.empty()) listed.insert(info.levelNo);
    }
  }
  std::vector<Level> levels;
  for (const int number : listed) levels.push_back(Read(number));
  return levels;
}

bool PrintProblems(const std::vector<Level>& levels) {
  size_t count = 0;
  for (const Level& level : levels) {
    for (const std::string& problem : level.problems) Print(Concat("level ", level.number, ": ", problem, "\n"));
    count += level.problems.size();
  }
  Print(Concat(levels.size(), " levels checked, ", count, " problems\n"));
  return count == 0;
}

// Each level gets one unbroken block of orders: first the normal plays, then, for the table, as
// many quick ones. Play cuts the results apart by this layout, so both must change together. Every
// level must have its data.
std::vector<PlayOrder> OrdersFor(const std::vector<Level>& levels, const Request& request) {
  std::vector<PlayOrder> orders;
  for (const Level& level : levels) {
    // Changes the level itself, which the orders share, so LevelReport also counts wins against
    // the new number.
    if (request.moves > 0) level.data->totalMoves = request.moves;
    // Seeds start anew with each call: --seed 5 and --plays 3 give 5, 6 and 7 for every level, and
    // the same again for the quick plays.
    const auto ask = [&](float secondsPerMove) {
      for (int play = 0; play < request.plays; ++play)
        orders.push_back({level.data, uint64_t(request.seed) + uint64_t(play), request.ample, secondsPerMove});
    };
    ask(float(request.haste) / 10);
    if (request.IsTable()) ask(kQuickHaste);
  }
  return orders;
}

void PrintEach(const Level& level, std::span<const PlayOrder> orders, std::span<const PlayResult> results) {
  for (size_t i = 0; i < results.size(); ++i) {
    const PlayResult& result = results[i];
    std::string line = Concat("level ", level.number, " seed ", orders[i].seed, ": ", EnumName(result.end), " after ",
                              result.movesMade, " moves, ", result.shuffles, " shuffles, ", result.frames, " frames");
    for (const PlayResult::OpenGoal& open : result.openGoals) {
      if (open.missing > 0) line += Concat(", ", EnumName(open.goal), " ", open.missing);
    }
    Print(line + "\n");
  }
}

// Plays all levels and prints the report. Returns false if a play has crashed, hung or logged an error.
bool Play(std::vector<Level> levels, const Request& request) {
  // OrdersFor and the reports need the data. The refused levels have already been reported by
  // PrintProblems.
  std::erase_if(levels, [](const Level& level) { return !level.data; });
  const auto start = std::chrono::steady_clock::now();
  const std::vector<PlayOrder> orders = OrdersFor(levels, request);
  // With --each, every play gets a fresh process, because only the first play of a process can be
  // repeated exactly.
  const std::vector<PlayResult> results =
      request.each > 0 ? PlayAll(orders, request.cores, 1) : PlayAll(orders, request.cores);
  const auto took = std::chrono::ceil<std::chrono::seconds>(std::chrono::steady_clock::now() - start);

  std::string table = LevelReport::Heading();
  std::string troubles;
  std::vector<LevelReport> reports;
  std::map<int, LevelWish> wishes = ReadLevelWishes();
  const auto plays = size_t(request.plays);
  for (size_t i = 0; i < levels.size(); ++i) {
    // All blocks have the same size. For 3 levels in a table of 200 plays there are 1200 orders,
    // so the blocks begin at 0, 400 and 800, and the quick plays of the second level at 600.
    const size_t first = i * orders.size() / levels.size();
    const auto asked = std::span(orders).subspan(first, plays);
    const auto played = std::span(results).subspan(first, plays);
    // Outside the table this is an empty span, which may begin right at the end of the results for
    // the last level.
    const auto playedQuickly = std::span(results).subspan(first + plays, request.IsTable() ? plays : 0);
    if (request.each > 0) PrintEach(levels[i], asked, played);
    // The reference holds only until the next emplace_back, which may move the reports.
    const LevelReport& report =
        reports.emplace_back(levels[i].number, wishes[levels[i].number], asked, played, playedQuickly);
    table += report.Row() + (request.ample > 0 ? report.MovesForRates() : "");
    troubles += report.Troubles();
  }
  // Without extra moves, lost plays don't show what they would have needed, so the summary takes
  // the place of the moves for rates.
  if (request.ample == 0) table += "\n" + LevelReport::Summary(reports);
  int64_t frames = 0;
  for (const PlayResult& result : results) frames += result.frames;
  Print(Concat(table, troubles, orders.size(), " plays of together ", frames, " frames in ", took.count(), " s\n"));
  // The flush brings out write errors before the stream is tested. The report is printed earlier,
  // so it isn't lost if the file can't be written.
  if (request.IsTable() && !(std::ofstream(Setup::ProjectFolder() / kTable) << "Made by `tools/levels table`.\n\n"
                                                                            << table << std::flush))
    throw std::runtime_error(Concat("cannot write ", kTable));
  return troubles.empty();
}

}  // namespace

int main(int count, char** words) {
  if (count == 2 && words[1] == std::string_view("--help")) return Print(kUsage), EXIT_SUCCESS;
  try {
    const Request request = Parse(std::span(words + 1, count - 1));
    const std::vector<Level> levels = ReadAll(request.numbers);
    const bool followRules = PrintProblems(levels);
    // Levels are played even if some break the rules; both outcomes count towards the exit code.
    const bool playWell = request.task == "check" || Play(levels, request);
    return followRules && playWell ? EXIT_SUCCESS : EXIT_FAILURE;
  } catch (const std::invalid_argument& misuse) {
    // This handler must stay ahead of the one for std::exception, which would otherwise take
    // misuse as well.
    std::fprintf(stderr, "%s",
                 *misuse.what() ? Concat(misuse.what(), "\ntools/levels --help tells more.\n").c_str() : kUsage);
    return kMisused;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return EXIT_FAILURE;
  }
}
