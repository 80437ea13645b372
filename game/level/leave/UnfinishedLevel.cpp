/*
 * Keeps notes in SPrefs about the level in play, so that a level cut off midway can be settled
 * later. OpenTip, NoteLife and Begin write them as the level gets going, and Win, Lose and Drop
 * remove them. WinIfCutOffAtItsEnd and LoseIfCutOff act on what is left over. The check for a win
 * has to come first, because settling a loss also deletes the note of a sure win.
 */
#include "game/level/leave/UnfinishedLevel.h"

#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/progress/OwedLevelReward.h"
#include "game/level/success/LevelSuccessPopup.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/helpers/UnusedPayment.h"

namespace {

// The level's number.
constexpr char kBegunLevelKey[] = "UnfinishedLevel";
// Stored in place of a level number. It is lower than real numbers, so comparisons with the
// player's level must rule it out first.
constexpr int kTipLevel = -1;
// The coins.
constexpr char kSureWinKey[] = "SurelyWonLevel";
constexpr char kUntouchedTipKey[] = "UntouchedTipLevel";
constexpr char kLifeKey[] = "UntouchedLevelLife";
// The level that was lost last, and when.
constexpr char kLostLevelKey[] = "LostLevel";
constexpr char kLostAtKey[] = "LostLevelAt";
// By then the copy has told whether another device had won it before.
constexpr TimeSpan kUntilHeard = TimeSpan::FromMinutes(1);

// Leaves the note of the last lost level alone, because GiveBackLifeOfWonLevel still needs it
// after the level is closed.
void Forget() {
  SPrefs::DeleteKey(kUntouchedTipKey);
  SPrefs::DeleteKey(kLifeKey);
  SPrefs::DeleteKey(kBegunLevelKey);
  SPrefs::DeleteKey(kSureWinKey);
}

void NoteLoss(int level) {
  SPrefs::SetInt(kLostLevelKey, level);
  // The ticks are kept as decimal text, which GiveBackLifeOfWonLevel parses again.
  SPrefs::SetString(kLostAtKey, Concat(GameUtilities::Now().Ticks()));
}

// He gave it up before this device had heard that there was nothing left to win.
void GiveBackLifeOfWonLevel() {
  if (!SPrefs::HasKey(kLostLevelKey)) return;
  const DateTime lostAt = DateTime::FromTicks(std::strtoll(SPrefs::GetString(kLostAtKey).c_str(), nullptr, 10));
  // The player's level is the next one to win. If level 12 was lost and the player is now at 13,
  // level 12 has been won.
  const bool isWonElsewhere = SPrefs::GetInt(kLostLevelKey) < MyMockScoreManager::Instance->GetLevel();
  // The note is deleted whatever the outcome, so one loss can give back at most one life.
  SPrefs::DeleteKey(kLostLevelKey);
  SPrefs::DeleteKey(kLostAtKey);
  // The absolute value also covers a clock that was set back. A loss 40 seconds ago gives the life
  // back, one 60 seconds ago doesn't.
  if (isWonElsewhere && (GameUtilities::Now() - lostAt).Abs() < kUntilHeard)
    LifeManager::Instance->GainLife(1, LifeManager::kWonReason);
}

// A tip level that was left is over; of all others the results are kept.
void CountLoss(const match3LevelResultData& play, bool isLeftTip) {
  // The notes go first, so that a stop during the next steps can't make the same loss count again.
  Forget();
  LevelEventsPort::Get().GameLossCallback();
  MyMatch3LevelResultTracker::Instance->ResultCommented = false;
  isLeftTip ? UnlockPort::Get().IncreaseTipLevel() : MyMatch3LevelResultTracker::Instance->Add(play);
}

}  // namespace

void UnfinishedLevel::OpenTip() { SPrefs::SetInt(kUntouchedTipKey, 1); }

bool UnfinishedLevel::TakeUntouchedTip() {
  // Read before the key is deleted, so a second call returns false.
  const bool isUntouched = SPrefs::HasKey(kUntouchedTipKey);
  SPrefs::DeleteKey(kUntouchedTipKey);
  return isUntouched;
}

void UnfinishedLevel::NoteLife() { SPrefs::SetInt(kLifeKey, 1); }

void UnfinishedLevel::Begin() {
  // Once play has begun the tip level is no longer untouched. The note about the life stays until
  // the level is settled.
  SPrefs::DeleteKey(kUntouchedTipKey);
  SPrefs::SetInt(kBegunLevelKey,
                 UnlockPort::Get().IsCurrentLevelTip() ? kTipLevel : MyCandyLevelMaster::Instance->currentLevelNo);
}

// A lost level counts as well, since its life may still have to be given back.
bool UnfinishedLevel::IsNoted() { return IsOpen() || SPrefs::HasKey(kLostLevelKey); }

// The life note is enough, because a life can be taken before Begin has stored a level.
bool UnfinishedLevel::IsOpen() { return SPrefs::HasKey(kBegunLevelKey) || SPrefs::HasKey(kLifeKey); }

void UnfinishedLevel::NoteSureWin(int coins) {
  SPrefs::SetInt(kSureWinKey, coins);
  LevelEventsPort::Get().OweWin();
}

void UnfinishedLevel::WinIfCutOffAtItsEnd() {
  if (!SPrefs::HasKey(kSureWinKey)) return;
  // The reward is noted as owed before Win deletes the coins it is read from. If the game stops in
  // between, the reward isn't lost.
  OwedLevelReward::Owe(LevelSuccessPopup::kBonusLevelStars, SPrefs::GetInt(kSureWinKey));
  Win();
  LifeManager::Instance->GainLife(1, LifeManager::kWonReason, 0, {});
  MyMockScoreManager::Instance->IncreaseAndCommitLevel();
  // Paid last, when the win is settled and the player's level has gone up.
  OwedLevelReward::Pay();
}

void UnfinishedLevel::Win() {
  Forget();
  // A win also drops the older loss, so no life is given back for it afterwards.
  SPrefs::DeleteKey(kLostLevelKey);
  UnusedPayment::Forget();
}

void UnfinishedLevel::Lose(LevelResultType result) {
  UnusedPayment::Forget();
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  const Ref<Match3LimitsDataManager> moves = Match3LimitsDataManager::Instance;
  match3LevelResultData play{.LevelResult = result, .resultLevel = master.currentLevelNo};
  // Without a moves manager or level data, the fields keep their defaults and the loss is still
  // counted.
  if (moves) play.MovesRemaining = moves->GetRemainingMoves();
  if (master.currentLevelNoData) play.TotalLevelMoves = master.currentLevelNoData->totalMoves;
  const bool isTip = UnlockPort::Get().IsCurrentLevelTip();
  CountLoss(play, result == LevelResultType::Quit && isTip);
  // The note is later compared with the player's level, which says nothing about tip, random or
  // editor levels.
  if (!isTip && !master.IsLevelRandom() && !master.IsEditorMode()) NoteLoss(master.currentLevelNo);
}

void UnfinishedLevel::Drop() {
  // Undoes the attempt instead of counting it: the payment is restored, the event progress is
  // reset and the life returns.
  Forget();
  UnusedPayment::Restore();
  LevelEventsPort::Get().ResetLevelWinDependentEventProgress();
  LifeManager::Instance->GainLife(1, LifeManager::kWonReason);
}

void UnfinishedLevel::LoseIfCutOff() {
  GiveBackLifeOfWonLevel();
  // Without a begun level there is no loss to count. At most, a life was taken, and TakeBack
  // returns it.
  if (!SPrefs::HasKey(kBegunLevelKey)) return TakeBack();
  const int level = SPrefs::GetInt(kBegunLevelKey);
  // If level 12 was cut off and the player is now at 13, it has been won elsewhere, so the attempt
  // is dropped. At 12 it counts as a loss.
  const bool isWonElsewhere = level != kTipLevel && level < MyMockScoreManager::Instance->GetLevel();
  // The number of a random level doesn't show that it was won, so such a level counts as lost.
  if (isWonElsewhere && !MyCandyLevelMaster::Instance->IsLevelRandom()) return Drop();
  CountLoss({.LevelResult = LevelResultType::Quit, .resultLevel = level}, level == kTipLevel);
}

void UnfinishedLevel::TakeBack() {
  // Both notes are read before Forget deletes them.
  const bool hasCostLife = SPrefs::HasKey(kLifeKey);
  const bool isBegunTip = SPrefs::GetInt(kBegunLevelKey) == kTipLevel;
  Forget();
  if (hasCostLife) LifeManager::Instance->GainLife(1, LifeManager::kWonReason);
  // A begun tip level is opened again, where LoseIfCutOff would move on to the next.
  if (isBegunTip) UnlockPort::Get().ReopenTipLevel();
}
