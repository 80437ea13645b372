/*
 * Collects what analytics get to know about the start, failure and win of a level. A win is
 * reported in two steps: GoalsMet() reads the board and stores the report as JSON, and
 * SendOwedWin() later fills in the coins and sends it. Won() calls SendOwedWin() when the level is
 * paid, and WonLevel::Pay() calls it for a win that was left unpaid. Small helpers build the lists
 * of names and values, and the functions that read the board return early if there is none.
 */
#include "game/level/reports/LevelReports.h"

#include "engine/device/System.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/StringStringDictionary.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/UnlockPort.h"

namespace {

constexpr int kReportedGoals = 3;
// SendOwedWin() sends an extra event when one of these levels is won.
constexpr int kMilestones[] = {10, 30};
constexpr int kSecondsPerMinute = 60;
constexpr char kOwedWinKey[] = "UnreportedLevelWin";

// The report of a win, as far as it is known when the last goal is met. The ending after that only adds coins.
struct OwedWin {
  static void Describe(Description<OwedWin>& type) {
    type.Field("level", &OwedWin::level)
        .Field("firstAttempt", &OwedWin::firstAttempt)
        .Field("win", &OwedWin::win)
        .Field("completion", &OwedWin::completion);
  }

  int level = 0;
  StringStringDictionary firstAttempt;
  StringStringDictionary win;
  // Parameters that are sent twice: with the win, and with the player's balance.
  StringStringDictionary completion;
};

// PlayLog() and Moves() dereference these two instances without a check, so the public functions
// that read the board test this first.
bool HasBoard() { return Match3LogManager::Instance && Match3LimitsDataManager::Instance; }
LevelReportPort& Reports() { return LevelReportPort::Get(); }
const Match3LogManager& PlayLog() { return *Match3LogManager::Instance; }
const Match3LimitsDataManager& Moves() { return *Match3LimitsDataManager::Instance; }
const std::vector<GoalModelPtr>& Goals() { return Match3MyTargetItemManager::Instance->currentItembaseTargetsItem; }
int LevelNo() { return MyCandyLevelMaster::Instance->currentLevelNo; }

template <class T>
void Add(EventParameters& to, std::string key, const T& value) {
  to.emplace_back(std::move(key), Concat(value));
}

void Merge(EventParameters& to, const EventParameters& more) { to.insert(to.end(), more.begin(), more.end()); }

void AddMovesLeft(EventParameters& to) {
  Add(to, "Initialmoves", Moves().GetInitialMoves());
  Add(to, "Remainingmoves", Moves().GetRemainingMoves());
}

void AddMoves(EventParameters& to) {
  // Added moves are taken off again: 25 made moves with 5 added ones give a total of 20.
  Add(to, "Totalmoves", Moves().GetMadeMoves() - Moves().GetAddedMoves());
  AddMovesLeft(to);
}

void AddBoosters(EventParameters& to) {
  for (const BoosterKind& booster : BoosterKinds::All())
    Add(to, std::string(booster.reportName), PlayLog().GetUsedBooster(booster.type));
  Add(to, "Play_rocket", PlayLog().GetUsedRocketAmount());
  Add(to, "Play_bomb", PlayLog().GetUsedBombAmount());
  Add(to, "Play_properller", PlayLog().GetUsedPropellerAmount());
  Add(to, "Play_Multicolorbomb", PlayLog().GetUsedMultiColorBoosterAmount());
  Add(to, "IN_boosters_total", PlayLog().GetInUsedBooster());
  Add(to, "Out_boosters_total", PlayLog().GetOutUsedBooster());
}

void AddGoals(EventParameters& to) {
  // Only the first three goals are sent, and fewer if the level has fewer. Index 0 gives the names
  // T1_Name and T1_Value.
  for (int index = 0; index < std::min(kReportedGoals, int(Goals().size())); ++index) {
    Add(to, Concat("T", index + 1, "_Name"), EnumName(Goals()[index]->match3targetItemType));
    Add(to, Concat("T", index + 1, "_Value"), Goals()[index]->amount);
  }
}

void CountAttempt(int level) {
  // Compare before the next line overwrites the stored level. Starting level 7 twice and then
  // level 8 counts 1, 2 and 1, if another level was started before. Going back to level 7 after
  // that starts at 1 again, because only the latest level is kept.
  const bool isAgain = SPrefs::GetInt(DBKeys::CurrentLevelActiveNo) == level;
  SPrefs::SetInt(DBKeys::CurrentLevelActiveNo, level);
  SPrefs::SetInt(DBKeys::LevelNumberOfAttempts, isAgain ? SPrefs::GetInt(DBKeys::LevelNumberOfAttempts) + 1 : 1);
}

int Attempts() { return SPrefs::GetInt(DBKeys::LevelNumberOfAttempts, 1); }

// Returns the report about the first result of a play. Returns nothing for later results, such as a win with bought
// moves.
EventParameters TakeFirstAttempt(bool isWin) {
  // Reading the flag also clears it, so one play gives at most one such report. The flag is
  // cleared even if the next line drops the report.
  if (!std::exchange(GlobalVariable::isFirstAttempLevel, false)) return {};
  if (!isWin && System::IsDevelopmentBuild() && DevToolsPort::Get().IsAutoPlaying()) return {};
  EventParameters event;
  Add(event, "Levelno", LevelNo());
  // A failed first attempt is sent without a Result entry.
  if (isWin) Add(event, "Result", "Win");
  Add(event, "UseMoves", Moves().GetMadeMoves());
  AddMovesLeft(event);
  return event;
}

void SendFirstAttempt(const EventParameters& event) {
  if (!event.empty()) Reports().FirstAttempLevelEvent(event);
}

void RecordWin(int coins, std::optional<int> stars) {
  Reports().AddEntryForCoinsWon(coins);
  if (stars) Reports().AddEntryForStarsWon(*stars);
  const int unlimited = UnlockPort::Get().GetRemainingTime(UnlimitedTypeEnum::Life);
  // With unlimited lives the remaining time is recorded in place of the number of lives. The
  // division drops the rest: 3630 seconds give "60m".
  if (unlimited > 0) return Reports().AddEntryForUnlimitedLives(Concat(unlimited / kSecondsPerMinute, "m"));
  Reports().AddEntryForLives(DataStoreManager::GetAmount(ScoreTypeEnum::Life));
}

EventParameters WinSoFar() {
  EventParameters event;
  Add(event, "Levelno", LevelNo());
  Add(event, "Levelstartattempts", Attempts());
  AddMoves(event);
  Add(event, "totalboosterused", PlayLog().GetTotalUsedBoosterAmount());
  Add(event, "AddedMove", Moves().GetAddedMoves());
  Add(event, "totalFailcount", Reports().GetLevelFailCount());
  AddBoosters(event);
  // The final coins aren't known yet. SendOwedWin() overwrites this entry under the same key, so
  // the two names must stay equal.
  Add(event, "coin", 0);
  Merge(event, Reports().GetExtraChanceData(true));
  AddGoals(event);
  Merge(event, Reports().GetInAppData());
  // Clear only after both merges above have read their data, and before the next level adds its
  // own.
  Reports().ClearExtraChancesAndPurchases();
  return event;
}

StringStringDictionary Stored(const EventParameters& event) {
  StringStringDictionary stored;
  // If a name occurs twice, the later value replaces the earlier one, because the dictionary holds
  // one value for each key.
  for (const auto& [key, value] : event) stored[key] = value;
  return stored;
}

template <class... Parts>
EventParameters Joined(const Parts&... parts) {
  EventParameters event;
  (event.insert(event.end(), parts.begin(), parts.end()), ...);
  return event;
}

void SendBalance(const OwedWin& won) {
  // Without balance data no event is sent, but the level balance is still reset below.
  if (const auto balance = Reports().GetDocDataToWrite()) {
    const EventParameters level{{"Levelno", Concat(won.level)}};
    Reports().CurrencyBalanceEvent(Joined(*balance, level, won.completion));
  }
  Reports().ResetLevelBalance();
}

}  // namespace

void LevelReports::Started(int level) {
  CountAttempt(level);
  AnalyticsPort::Get().ProgressionEvent("Start", level);
}

void LevelReports::OutOfMoves() {
  if (!HasBoard()) return;
  // This uses up the first attempt, so a win after bought moves stores an empty firstAttempt.
  SendFirstAttempt(TakeFirstAttempt(false));
  Reports().AddEntryForLevelFail();
  std::vector<std::pair<std::string, int>> pending;
  for (const GoalModelPtr& goal : Goals()) {
    // Only goals that are still open are listed, each with its current value.
    if (!goal->IsMet()) pending.emplace_back(EnumName(goal->match3targetItemType), goal->current);
  }
  Reports().AddEntryForPendingGoals(pending);
}

void LevelReports::GivenUp() {
  if (!HasBoard()) return;
  AnalyticsPort::Get().ProgressionEvent("Fail", LevelNo());
  EventParameters event;
  Add(event, "Levelno", LevelNo());
  AddMoves(event);
  Add(event, "AddedMove", Moves().GetAddedMoves());
  Add(event, "totalboosterused", PlayLog().GetTotalUsedBoosterAmount());
  Add(event, "totalFailcount",
      MyMatch3LevelResultTracker::Instance->GetLevelFailCount(MyMockScoreManager::Instance->GetLevel()));
  AddBoosters(event);
  AddGoals(event);
  Merge(event, Reports().GetExtraChanceData(false));
  Merge(event, Reports().GetInAppData());
  // Like in WinSoFar(), this comes after the data has been merged into the event.
  Reports().ClearExtraChancesAndPurchases();
  Reports().FailEvent(event);
}

void LevelReports::GoalsMet() {
  if (!HasBoard()) return;
  const EventParameters completion{{"LevelComplete", "1"}, {"TimeSpent", Concat(PlayLog().GetLevelPlayTime())}};
  // All values are read from the board now, because the report may be sent after a restart, when
  // this board no longer exists. A report that is still stored gets replaced.
  const OwedWin won{LevelNo(), Stored(TakeFirstAttempt(true)), Stored(WinSoFar()), Stored(completion)};
  SPrefs::SetString(kOwedWinKey, Json::Write(won));
}

void LevelReports::Won(int coins, std::optional<int> stars) {
  if (!HasBoard()) return;
  // Record the win first: SendOwedWin() ends in SendBalance(), which reads the balance data and
  // then resets the level balance.
  RecordWin(coins, stars);
  SendOwedWin(coins);
  if (!InternetChecker::IsInternetOff() && !SPrefs::GetString(DBKeys::UserUniqueIDForDataSave).empty()) {
    Reports().WritePlayData();
  }
}

void LevelReports::SendOwedWin(int coins) {
  std::optional<OwedWin> won = Json::Read<OwedWin>(SPrefs::GetString(kOwedWinKey));
  // The key goes before anything is sent, so a second call finds no report and the win isn't sent
  // twice.
  SPrefs::DeleteKey(kOwedWinKey);
  if (!won) return;
  AnalyticsPort::Get().ProgressionEvent("Complete", won->level);
  // The first attempt is empty if an earlier result of the same play used it up.
  // SendFirstAttempt() then sends nothing.
  SendFirstAttempt(Joined(won->firstAttempt));
  // The caller's coins replace the 0 that WinSoFar() stored. This must come before the win is
  // sent.
  won->win["coin"] = Concat(coins);
  Reports().WinEvent(Joined(won->win, won->completion));
  SendBalance(*won);
  if (std::ranges::count(kMilestones, won->level) > 0) Reports().LogEvent_SpecificLevelWin(won->level);
}
