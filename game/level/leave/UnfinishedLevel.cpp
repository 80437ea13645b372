#include "game/level/leave/UnfinishedLevel.h"

#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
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
constexpr int kTipLevel = -1;
// The coins.
constexpr char kSureWinKey[] = "SurelyWonLevel";
constexpr char kUntouchedTipKey[] = "UntouchedTipLevel";
constexpr char kLifeKey[] = "UntouchedLevelLife";

void Forget() {
  SPrefs::DeleteKey(kUntouchedTipKey);
  SPrefs::DeleteKey(kLifeKey);
  SPrefs::DeleteKey(kBegunLevelKey);
  SPrefs::DeleteKey(kSureWinKey);
}

// A tip level that was left is over; of all others the results are kept.
void CountLoss(const match3LevelResultData& play, bool isLeftTip) {
  Forget();
  LevelEventsPort::Get().GameLossCallback();
  MyMatch3LevelResultTracker::Instance->ResultCommented = false;
  isLeftTip ? UnlockPort::Get().IncreaseTipLevel() : MyMatch3LevelResultTracker::Instance->Add(play);
}

}  // namespace

void UnfinishedLevel::OpenTip() { SPrefs::SetInt(kUntouchedTipKey, 1); }

bool UnfinishedLevel::TakeUntouchedTip() {
  const bool isUntouched = SPrefs::HasKey(kUntouchedTipKey);
  SPrefs::DeleteKey(kUntouchedTipKey);
  return isUntouched;
}

void UnfinishedLevel::NoteLife() { SPrefs::SetInt(kLifeKey, 1); }

void UnfinishedLevel::Begin() {
  SPrefs::DeleteKey(kUntouchedTipKey);
  SPrefs::SetInt(kBegunLevelKey,
                 UnlockPort::Get().IsCurrentLevelTip() ? kTipLevel : MyCandyLevelMaster::Instance->currentLevelNo);
}

bool UnfinishedLevel::IsNoted() { return SPrefs::HasKey(kBegunLevelKey) || SPrefs::HasKey(kLifeKey); }

void UnfinishedLevel::NoteSureWin(int coins) {
  SPrefs::SetInt(kSureWinKey, coins);
  LevelEventsPort::Get().OweWin();
}

void UnfinishedLevel::WinIfCutOffAtItsEnd() {
  if (!SPrefs::HasKey(kSureWinKey)) return;
  OwedLevelReward::Owe(LevelSuccessPopup::kBonusLevelStars, SPrefs::GetInt(kSureWinKey));
  Win();
  LifeManager::Instance->GainLife(1, LifeManager::kWonReason, 0, {});
  MyMockScoreManager::Instance->IncreaseAndCommitLevel();
  OwedLevelReward::Pay();
}

void UnfinishedLevel::Win() {
  Forget();
  UnusedPayment::Forget();
}

void UnfinishedLevel::Lose(LevelResultType result) {
  UnusedPayment::Forget();
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  const Ref<Match3LimitsDataManager> moves = Match3LimitsDataManager::Instance;
  match3LevelResultData play{.LevelResult = result, .resultLevel = master.currentLevelNo};
  if (moves) play.MovesRemaining = moves->GetRemainingMoves();
  if (master.currentLevelNoData) play.TotalLevelMoves = master.currentLevelNoData->totalMoves;
  CountLoss(play, result == LevelResultType::Quit && UnlockPort::Get().IsCurrentLevelTip());
}

void UnfinishedLevel::Drop() {
  Forget();
  UnusedPayment::Restore();
  LevelEventsPort::Get().ResetLevelWinDependentEventProgress();
  LifeManager::Instance->GainLife(1, LifeManager::kWonReason);
}

void UnfinishedLevel::LoseIfCutOff() {
  if (!SPrefs::HasKey(kBegunLevelKey)) return TakeBack();
  const int level = SPrefs::GetInt(kBegunLevelKey);
  const bool isWonElsewhere = level != kTipLevel && level < MyMockScoreManager::Instance->GetLevel();
  if (isWonElsewhere && !MyCandyLevelMaster::Instance->IsLevelRandom()) return Drop();
  CountLoss({.LevelResult = LevelResultType::Quit, .resultLevel = level}, level == kTipLevel);
}

void UnfinishedLevel::TakeBack() {
  const bool hasCostLife = SPrefs::HasKey(kLifeKey);
  const bool isBegunTip = SPrefs::GetInt(kBegunLevelKey) == kTipLevel;
  Forget();
  if (hasCostLife) LifeManager::Instance->GainLife(1, LifeManager::kWonReason);
  if (isBegunTip) UnlockPort::Get().ReopenTipLevel();
}
