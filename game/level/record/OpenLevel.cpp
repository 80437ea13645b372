/*
 * Carries one stored record through the stages of a level, from Open and Begun to Won and Paid.
 * Each step reads the record, changes it and writes it back at once, so a later start can go on
 * from the last step noted. PayWon brings a win that was left behind to Paid, HowItEnded reads the
 * stage as an ending, and Settle acts on that ending and clears the record. Only the note of the
 * last lost level can outlive this, for GiveBackLifeOfWonLevel.
 */
#include "game/level/record/OpenLevel.h"

#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/record/LevelRecord.h"
#include "game/level/reports/LevelReports.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/helpers/UnusedPayment.h"

namespace {

using Stage = LevelRecord::Stage;

constexpr char kKey[] = "OpenLevel";
// By then the copy has told whether another device had won it before.
constexpr TimeSpan kUntilHeard = TimeSpan::FromMinutes(1);

LevelRecord Stored() { return StoredRecord::Load<LevelRecord>(kKey).value_or(LevelRecord()); }

void Store(const LevelRecord& record) {
  // A record with nothing in it is removed, not saved, because IsNoted goes by the key alone.
  record == LevelRecord() ? SPrefs::DeleteKey(kKey) : StoredRecord::Save(kKey, record);
}

void Change(const std::function<void(LevelRecord&)>& change) {
  LevelRecord record = Stored();
  change(record);
  Store(record);
}

// What outlives the next level is only what was lost before it.
LevelRecord Without(const LevelRecord& last) { return {.lostLevel = last.lostLevel, .lostAt = last.lostAt}; }

void NoteLevel(LevelRecord& record) {
  record.isTip = UnlockPort::Get().IsCurrentLevelTip();
  record.level = MyCandyLevelMaster::Instance->currentLevelNo;
}

// The player's level is the next one to win. If it is 13, level 12 has been won; level 13 has not.
bool IsWonElsewhere(int level) { return level < MyMockScoreManager::Instance->GetLevel(); }

void GiveBackLife() { LifeManager::Instance->GainLife(1, LifeManager::kWonReason); }

// A tip level that was left is over; of all others the results are kept.
void CountLoss(const match3LevelResultData& play, bool isTip) {
  LevelEventsPort::Get().GameLossCallback();
  MyMatch3LevelResultTracker::Instance->ResultCommented = false;
  const bool isLeftTip = isTip && play.LevelResult == LevelResultType::Quit;
  isLeftTip ? UnlockPort::Get().IncreaseTipLevel() : MyMatch3LevelResultTracker::Instance->Add(play);
}

}  // namespace

void OpenLevel::ChooseTip() {
  Change([](LevelRecord& record) {
    record = Without(record);
    record.stage = Stage::Open;
    record.isTip = true;
  });
}

void OpenLevel::Open(bool hasCostLife) {
  // The show of an earlier win may have been left.
  PayWon();
  // Clears whatever is noted. GameWonCallback is called only if the record had come as far as Won,
  // so a tip level that was merely chosen doesn't count as a win.
  Settle(End::Won);
  Change([&](LevelRecord& record) {
    record = Without(record);
    record.stage = Stage::Open;
    record.hasCostLife = hasCostLife;
    NoteLevel(record);
  });
}

void OpenLevel::Begin() {
  Change([](LevelRecord& record) {
    record.stage = Stage::Begun;
    // Noted again, so that the record names the level that is on the board at the first move.
    NoteLevel(record);
  });
}

void OpenLevel::BeSure(Reward reward) {
  Change([&](LevelRecord& record) {
    record.stage = Stage::Sure;
    record.stars = reward.stars;
    record.coins = reward.coins;
  });
}

// Replaces the whole record, so the life, the level and any earlier loss are gone from it. Only
// the reward is left to settle.
void OpenLevel::Win(Reward reward) { Store({.stage = Stage::Won, .stars = reward.stars, .coins = reward.coins}); }

void OpenLevel::Settle(End end) {
  const LevelRecord last = Stored();
  // Cleared before anything is called, so the rest works from the copy in last, and settling again
  // finds nothing to count or give back.
  Store(Without(last));
  switch (end) {
    case End::None: return;
    case End::Won:
      // Relies on the order of the stages: Won and Paid count, anything before them doesn't.
      if (last.stage >= Stage::Won) LevelEventsPort::Get().GameWonCallback();
      return;
    case End::Lost: return CountLoss({.LevelResult = LevelResultType::Quit, .resultLevel = last.level}, last.isTip);
    case End::WonElsewhere:
      UnusedPayment::Restore();
      LevelEventsPort::Get().ResetLevelWinDependentEventProgress();
      break;
    case End::NeverBegun:
      if (last.isTip) UnlockPort::Get().ReopenTipLevel();
  }
  // Only WonElsewhere and NeverBegun get here; the other endings have returned, and the life stays
  // spent.
  if (last.hasCostLife) GiveBackLife();
}

void OpenLevel::Lose(LevelResultType result) {
  UnusedPayment::Forget();
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  const Ref<Match3LimitsDataManager> moves = Match3LimitsDataManager::Instance;
  match3LevelResultData play{.LevelResult = result, .resultLevel = master.currentLevelNo};
  // Without a limits manager or level data, the numbers of moves stay 0.
  if (moves) play.MovesRemaining = moves->GetRemainingMoves();
  if (master.currentLevelNoData) play.TotalLevelMoves = master.currentLevelNoData->totalMoves;
  // Asked before CountLoss, which may move the tip level on.
  const bool isTip = UnlockPort::Get().IsCurrentLevelTip();
  const bool isOnTheRoad = !isTip && !master.IsLevelRandom() && !master.IsEditorMode();
  // Only a loss on the ordinary road is noted with its time. After a tip, random or editor level,
  // the loss noted before is kept. Either way the note of a spent life goes, so a later Settle
  // can't return it.
  Store(isOnTheRoad ? LevelRecord{.lostLevel = play.resultLevel, .lostAt = GameUtilities::Now()} : Without(Stored()));
  CountLoss(play, isTip);
}

void OpenLevel::PayWon() {
  // Notes of an older game, if there are any, take the place of the stored record.
  LevelRecord record = LevelRecord::TakeOlder().value_or(Stored());
  // A sure win hasn't been committed yet, so this makes up for it and goes on into the payment
  // below. From Sure with 1 star and 30 coins, the level rises by one, both amounts are credited
  // and the record ends as Paid.
  if (record.stage == Stage::Sure) {
    GiveBackLife();
    MyMockScoreManager::Instance->IncreaseAndCommitLevel();
    UnusedPayment::Forget();
    record.stage = Stage::Won;
  }
  if (record.stage == Stage::Won) {
    LevelReports::SendOwedWin(record.coins);
    if (record.coins > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, record.coins);
    if (record.stars > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Star, record.stars);
    if (record.coins > 0 || record.stars > 0) ShopPort::Get().IncreasePotAmount();
    // The amounts stay in the record for Paid to report, while the new stage keeps a second call
    // from paying again.
    record.stage = Stage::Paid;
  }
  Store(record);
}

OpenLevel::End OpenLevel::HowItEnded(bool isClosedByPhone) {
  const LevelRecord last = Stored();
  switch (last.stage) {
    case Stage::None: return End::None;
    // An opened board that cost no life and is no tip level leaves nothing to give back.
    case Stage::Open: return last.hasCostLife || last.isTip ? End::NeverBegun : End::None;
    case Stage::Begun: break;
    // Sure, Won and Paid.
    default: return End::Won;
  }
  // Comes before the other checks: when the phone closed the game, even a level with moves made
  // counts as never begun.
  if (isClosedByPhone) return End::NeverBegun;
  const bool isOnTheRoad = !last.isTip && !MyCandyLevelMaster::Instance->IsLevelRandom();
  // Tip and random levels aren't compared with the player's level, so leaving one is a loss.
  return isOnTheRoad && IsWonElsewhere(last.level) ? End::WonElsewhere : End::Lost;
}

bool OpenLevel::IsNoted() { return SPrefs::HasKey(kKey) || LevelRecord::HasOlder(); }

OpenLevel::Reward OpenLevel::Paid() {
  const LevelRecord last = Stored();
  return last.stage == Stage::Paid ? Reward{last.stars, last.coins} : Reward{};
}

void OpenLevel::GiveBackLifeOfWonLevel() {
  const LevelRecord record = Stored();
  if (record.lostLevel == 0) return;
  // Abs lets the clock have moved either way since the loss, by less than a minute.
  const bool isJustLost = (GameUtilities::Now() - record.lostAt).Abs() < kUntilHeard;
  if (isJustLost && IsWonElsewhere(record.lostLevel)) GiveBackLife();
  // Forgotten whether or not a life came back, so one loss is judged only once.
  Change([](LevelRecord& changed) { changed.lostLevel = 0, changed.lostAt = {}; });
}
