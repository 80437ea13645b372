/*
 * Keeps a short history of level results with the number of tries, the time of the last win and
 * the mark of random mode, and judges the player's form from them. LoadData fills these fields
 * from one stored record, and each change ends in Save, for which SaveData writes all of them
 * back. The streaks, the performance and the hardness are worked out from the list on each call,
 * so nothing derived can go stale. The order of the list matters to all of them: the newest result
 * is at the back.
 */
#include "game/level/progress/MyMatch3LevelResultTracker.h"

#include <algorithm>

#include "game/board/core/kinds/CandyLevelTypeEnum.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/store/DataManager.h"
#include "game/core/time/Timestamp.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/settings/GameConfigManager.h"

namespace {

constexpr char kRecord[] = "Match3Results";
constexpr int kLossesInRow = 3;
constexpr int kMovesLeftOfEasyWin = 6;

constexpr int kEasyFromLevel = 30;
constexpr int kEasyAfterSeconds = 259200;
constexpr int kTriesOfOneGroup = 20;
constexpr int kTriesOfCombinedGroups = 25;
constexpr std::pair<TestGroupEnum, const char*> kTrySettings[] = {
    {TestGroupEnum::None, "EasyMode.minTryCountA"},   {TestGroupEnum::Group1, "EasyMode.minTryCountA"},
    {TestGroupEnum::Group2, "EasyMode.minTryCountB"}, {TestGroupEnum::Group3, "EasyMode.minTryCountC"},
    {TestGroupEnum::Group4, "EasyMode.minTryCountD"},
};

constexpr int kHardModeResults = 5;
constexpr int kCheatMovesLeft = 5;
constexpr int kCheatTotalMoves = 10;

// Walks back from the newest result to the first that breaks the streak; the distance is its
// length. For Win, Lose, Win, Win it gives 2 for wins and 0 for losses. An empty list gives 0, and
// a list without a break gives its whole size.
int StreakOf(const MyMatch3LevelResultTracker::Results& list, bool wins) {
  const auto breaksIt = [&](const auto& result) { return (result.LevelResult == LevelResultType::Win) != wins; };
  return int(std::find_if(list.rbegin(), list.rend(), breaksIt) - list.rbegin());
}

}  // namespace

void MyMatch3LevelResultTracker::Describe(Description<MyMatch3LevelResultTracker>& type) {
  type.Inject(&MyMatch3LevelResultTracker::DataManager)
      .Inject(&MyMatch3LevelResultTracker::ScoreManager)
      .Inject(&MyMatch3LevelResultTracker::LevelMaster)
      .Inject(&MyMatch3LevelResultTracker::_gameConfigManager);
}

int MyMatch3LevelResultTracker::GetWinStreak(const Results& list) { return StreakOf(list, true); }

int MyMatch3LevelResultTracker::GetLoseStreak(const Results& list) { return StreakOf(list, false); }

Match3LevelResultType MyMatch3LevelResultTracker::GetPlayPerformance(const Results& list) {
  using enum Match3LevelResultType;
  if (list.empty()) return None;
  // A tip level hides the results before it, however they went, but an empty list has already
  // returned None.
  if (UnlockPort::Get().IsCurrentLevelTip()) return TipLevel;
  const match3LevelResultData& newest = list.back();
  // Only the newest result must be a real loss. The streak behind it also counts levels that were
  // left, so Quit, Quit, Lose gives 3 and therefore LosesInRow.
  if (newest.LevelResult == LevelResultType::Lose) return GetLoseStreak(list) < kLossesInRow ? Lose : LosesInRow;
  if (newest.LevelResult != LevelResultType::Win) return Quit;
  // With 0 moves left it is LastMoveWin, with 1 to 5 Win, from 6 on EasyWin.
  if (newest.MovesRemaining <= 0) return LastMoveWin;
  return newest.MovesRemaining < kMovesLeftOfEasyWin ? Win : EasyWin;
}

void MyMatch3LevelResultTracker::OnMatch3LevelEnd(LevelResultType resultType, int remainingMove, int totalMove) {
  Add({resultType, remainingMove, totalMove, LevelMaster->currentLevelNo});
}

void MyMatch3LevelResultTracker::Add(const match3LevelResultData& result) {
  allResults.push_back(result);
  ++Session_Index;
  // One result is added at a time, so removing one is enough to keep to MaximumResultCount. The
  // eleventh pushes out the oldest, at the front.
  if (std::ssize(allResults) > MaximumResultCount) allResults.erase(allResults.begin());
  Save();
}

void MyMatch3LevelResultTracker::Increase_TryCount() {
  ++TotalTryCount;
  Save();
}

void MyMatch3LevelResultTracker::Reset_TryCount() {
  TotalTryCount = 0;
  Save();
}

void MyMatch3LevelResultTracker::RegisterLevelWinTime() {
  LastWinTime = int(Timestamp::GetServerTimeInSeconds());
  Save();
}

void MyMatch3LevelResultTracker::Register_RandomMode() {
  IsRandomModeOn = true;
  Save();
}

void MyMatch3LevelResultTracker::CheckMaxLevelRandomModeUpdate() {
  // While the level master still reports a random level, the mark stays, and with it the tries.
  // Once it is cleared, later calls return here, so the tries are reset once for each time random
  // mode was registered.
  if (!IsRandomModeOn || LevelMaster->IsLevelRandom()) return;
  IsRandomModeOn = false;
  // Saves too, and so stores the cleared mark along with the 0.
  Reset_TryCount();
}

int MyMatch3LevelResultTracker::GetLevelFailCount(int Level) const {
  int count = 0;
  // Goes back from the newest result and stops at the first one of a lower level; results of
  // higher levels are passed over. Asked for level 12, the list 11 Lose, 12 Lose, 12 Quit, 12 Lose
  // gives 2. The count can't exceed what the short history still holds.
  for (auto result = allResults.rbegin(); result != allResults.rend() && result->resultLevel >= Level; ++result) {
    if (result->resultLevel == Level && result->LevelResult == LevelResultType::Lose) ++count;
  }
  return count;
}

bool MyMatch3LevelResultTracker::IsEasyModeAvailable() const {
  if (ScoreManager->GetLevel() < _gameConfigManager->GetIntConfiguration("EasyMode.minLevel", kEasyFromLevel))
    return false;
  // In 64 bits, so that adding it to LastWinTime below can't overflow an int.
  const int64_t margin = _gameConfigManager->GetIntConfiguration("EasyMode.lastWinMargin", kEasyAfterSeconds);
  // Either is enough: many tries since they were last reset, or a long time since the last win. By
  // default the latter is 259200 seconds, three days.
  return TotalTryCount >= MinimumTries() || Timestamp::GetServerTimeInSeconds() >= LastWinTime + margin;
}

// Takes the setting of the player's test group. A group that isn't in the table gets the fixed
// number, which no setting changes.
int MyMatch3LevelResultTracker::MinimumTries() const {
  for (const auto& [group, setting] : kTrySettings) {
    if (group == DevToolsPort::Get().GetActiveTestGroup())
      return _gameConfigManager->GetIntConfiguration(setting, kTriesOfOneGroup);
  }
  return kTriesOfCombinedGroups;
}

int MyMatch3LevelResultTracker::GetHardnessFactor() const {
  // The weight is also the number of results that may count: it falls by one with each, and the
  // loop ends at 0.
  int weight = _gameConfigManager->GetIntConfiguration("HardMode.lastN", kHardModeResults);
  int factor = 0;
  for (int index = int(allResults.size()) - 1; index >= 1 && weight > 0; --index, --weight) {
    const LevelResultType result = allResults[index].LevelResult;
    // With the default weight of 5 and a full history, Win, Win, Lose, Quit, Win from the newest
    // back gives 5 + 4 - 3 - 2 + 1 = 5. Results of other kinds add nothing, but still use up their
    // weight.
    if (result == LevelResultType::Win) factor += weight;
    if (result == LevelResultType::Lose || result == LevelResultType::Quit) factor -= weight;
  }
  return factor;
}

void MyMatch3LevelResultTracker::SetEasy_Mode(int time) {
  // A time far enough back meets the waiting condition of IsEasyModeAvailable; the lowest level it
  // asks for still applies.
  LastWinTime = time;
  Save();
}

void MyMatch3LevelResultTracker::SetHard_Mode() {
  const int wins = _gameConfigManager->GetIntConfiguration("HardMode.lastNWin", kHardModeResults);
  // These wins enter the history like real ones, for the level on the board, and push older
  // results out.
  for (int win = 0; win < wins; ++win) OnMatch3LevelEnd(LevelResultType::Win, kCheatMovesLeft, kCheatTotalMoves);
  Save();
}

bool MyMatch3LevelResultTracker::CanInitialize() {
  // Loading needs the data manager, and the check of random mode that follows it needs the level
  // master.
  return DataManager->IsReady() && LevelMaster->IsReady() && ScoreManager->IsReady();
}

Routine MyMatch3LevelResultTracker::InitializeManager() {
  LoadData();
  // Do this first: changes are stored only once the manager is ready.
  SetManagerReady();
  // Comes after LoadData, which sets the mark that is checked here.
  CheckMaxLevelRandomModeUpdate();
  co_return;
}

void MyMatch3LevelResultTracker::LoadData() {
  const auto record = DataManager->GetData<KovrinMatch3ResultsData>(kRecord);
  // Without a record the fields keep what they have, and SaveData likewise writes nothing.
  if (!record) return;
  allResults.clear();
  for (const KovrinMatch3ResultData& saved : record->results) {
    allResults.push_back(match3LevelResultData::From(saved));
  }
  TotalTryCount = record->tryCount;
  IsRandomModeOn = record->isRandomMode != 0;
  LastWinTime = record->lastWinTime;
}

void MyMatch3LevelResultTracker::SaveData(bool /*isImmediate*/) {
  // Changes the record that is there instead of building a new one, so that fields this class
  // doesn't know are kept.
  const auto record = DataManager->GetData<KovrinMatch3ResultsData>(kRecord);
  if (!record) return;
  record->results.clear();
  for (const match3LevelResultData& result : allResults) {
    record->results.push_back(result.toFluxData());
  }
  record->tryCount = TotalTryCount;
  record->lastWinTime = LastWinTime;
  record->isRandomMode = IsRandomModeOn;
  DataManager->SetData(kRecord, record, true);
}
