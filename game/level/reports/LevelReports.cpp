#include "game/level/reports/LevelReports.h"

#include "engine/device/System.h"
#include "engine/objects/Strings.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/globals/GlobalVariable.h"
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
constexpr int kMilestones[] = {10, 30};
constexpr int kSecondsPerMinute = 60;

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
  Add(to, "Totalmoves", Moves().GetMadeMoves() - Moves().GetAddedMoves());
  AddMovesLeft(to);
}

void AddBoosters(EventParameters& to) {
  for (const BoosterKind& booster : BoosterKinds::kAll)
    Add(to, std::string(booster.reportName), PlayLog().GetUsedBooster(booster.type));
  Add(to, "Play_rocket", PlayLog().GetUsedRocketAmount());
  Add(to, "Play_bomb", PlayLog().GetUsedBombAmount());
  Add(to, "Play_properller", PlayLog().GetUsedPropellerAmount());
  Add(to, "Play_Multicolorbomb", PlayLog().GetUsedMultiColorBoosterAmount());
  Add(to, "IN_boosters_total", PlayLog().GetInUsedBooster());
  Add(to, "Out_boosters_total", PlayLog().GetOutUsedBooster());
}

void AddGoals(EventParameters& to) {
  for (int index = 0; index < std::min(kReportedGoals, int(Goals().size())); ++index) {
    Add(to, Concat("T", index + 1, "_Name"), EnumName(Goals()[index]->match3targetItemType));
    Add(to, Concat("T", index + 1, "_Value"), Goals()[index]->amount);
  }
}

void SendFirstAttempt(bool isWin) {
  if (!std::exchange(GlobalVariable::isFirstAttempLevel, false)) return;
  if (!isWin && System::IsInEditor() && DevToolsPort::Get().IsAutoPlaying()) return;
  EventParameters event;
  Add(event, "Levelno", LevelNo());
  if (isWin) Add(event, "Result", "Win");
  Add(event, "UseMoves", Moves().GetMadeMoves());
  AddMovesLeft(event);
  Reports().FirstAttempLevelEvent(event);
}

void RecordWin(int coins, std::optional<int> stars) {
  Reports().AddEntryForCoinsWon(coins);
  if (stars) Reports().AddEntryForStarsWon(*stars);
  const int unlimited = UnlockPort::Get().GetRemainingTime(UnlimitedTypeEnum::Life);
  if (unlimited > 0) return Reports().AddEntryForUnlimitedLives(Concat(unlimited / kSecondsPerMinute, "m"));
  Reports().AddEntryForLives(DataStoreManager::GetAmount(ScoreTypeEnum::Life));
}

void AddCompletion(EventParameters& to) {
  Add(to, "LevelComplete", 1);
  Add(to, "TimeSpent", PlayLog().GetLevelPlayTime());
}

void SendWin(int coins) {
  EventParameters event;
  Add(event, "Levelno", LevelNo());
  Add(event, "Levelstartattempts", SPrefs::GetInt(DBKeys::LevelNumberOfAttempts, 1));
  AddMoves(event);
  Add(event, "totalboosterused", PlayLog().GetTotalUsedBoosterAmount());
  Add(event, "AddedMove", Moves().GetAddedMoves());
  Add(event, "totalFailcount", Reports().GetLevelFailCount());
  AddBoosters(event);
  Add(event, "coin", coins);
  Merge(event, Reports().GetExtraChanceData(true));
  AddGoals(event);
  Merge(event, Reports().GetInAppData());
  AddCompletion(event);
  Reports().ClearExtraChancesAndPurchases();
  Reports().WinEvent(event);
}

void SendBalance() {
  if (auto event = Reports().GetDocDataToWrite()) {
    Add(*event, "Levelno", LevelNo());
    AddCompletion(*event);
    Reports().CurrencyBalanceEvent(*event);
  }
  Reports().ResetLevelBalance();
}

}  // namespace

void LevelReports::OutOfMoves() {
  if (!HasBoard()) return;
  SendFirstAttempt(false);
  Reports().AddEntryForLevelFail();
  std::vector<std::pair<std::string, int>> pending;
  for (const GoalModelPtr& goal : Goals()) {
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
  Reports().ClearExtraChancesAndPurchases();
  Reports().FailEvent(event);
}

void LevelReports::Won(int coins, std::optional<int> stars) {
  if (!HasBoard()) return;
  RecordWin(coins, stars);
  AnalyticsPort::Get().ProgressionEvent("Complete", LevelNo());
  SendFirstAttempt(true);
  SendWin(coins);
  SendBalance();
  if (!InternetChecker::IsInternetOff() && !SPrefs::GetString(DBKeys::UserUniqueIDForDataSave).empty()) {
    Reports().WritePlayData();
  }
  if (std::ranges::count(kMilestones, LevelNo()) > 0) Reports().LogEvent_SpecificLevelWin(LevelNo());
}
