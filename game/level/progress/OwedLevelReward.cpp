#include "game/level/progress/OwedLevelReward.h"

#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/reports/LevelReports.h"

namespace {

constexpr char kStarsKey[] = "UnpaidLevelStars";
constexpr char kCoinsKey[] = "UnpaidLevelCoins";

}  // namespace

void OwedLevelReward::Owe(int stars, int coins) {
  SPrefs::SetInt(kStarsKey, stars);
  SPrefs::SetInt(kCoinsKey, coins);
}

void OwedLevelReward::Settle() {
  SPrefs::DeleteKey(kStarsKey);
  SPrefs::DeleteKey(kCoinsKey);
}

void OwedLevelReward::Pay() {
  const int stars = SPrefs::GetInt(kStarsKey);
  const int coins = SPrefs::GetInt(kCoinsKey);
  Settle();
  LevelReports::SendOwedWin(coins);
  if (coins > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, coins, true);
  if (stars > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Star, stars, true);
}
