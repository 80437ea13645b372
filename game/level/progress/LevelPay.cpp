/*
 * Both functions share one test, so the pay for winning and the pay for collected coins treat a
 * level alike. A hard level pays 60 instead of 30.
 */
#include "game/level/progress/LevelPay.h"

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/shell/settings/GameConfigManager.h"

namespace {

constexpr int kCoins = 30;
constexpr int kHardLevelCoins = 60;
constexpr int kUsualHardFactor = 2;

bool PaysAsHardLevel() {
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  return Match3MyTargetItemManager::Instance->isTargetItemExist && !master.IsLevelRandom() &&
         master.IsHardLevel(master.currentLevelNo);
}

}  // namespace

int LevelPay::CoinsForWinning() { return PaysAsHardLevel() ? kHardLevelCoins : kCoins; }

int LevelPay::CoinFactor() {
  if (!PaysAsHardLevel()) return 1;
  // Without a configured value the factor is 2, so 5 collected coins count as 10.
  return GameConfigManager::Instance->GetIntConfiguration("CoinReward.HardLevelMultiplier", kUsualHardFactor);
}
