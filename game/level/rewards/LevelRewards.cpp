/*
 * Adds up the rewards of a won level and keeps them in SPrefs until they are paid into the wallet.
 */
#include "game/level/rewards/LevelRewards.h"

#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"

namespace {

constexpr char kStarsKey[] = "UnpaidLevelStars";
constexpr char kCoinsKey[] = "UnpaidLevelCoins";

void PayOut(std::string_view key, ScoreTypeEnum currency) {
  const int amount = SPrefs::GetInt(key);
  // The amount is read first and its key deleted before the wallet changes, so the same amount
  // isn't paid again by a later call.
  SPrefs::DeleteKey(key);
  if (amount > 0) DataStoreManager::SetAmount(currency, amount, true);
}

}  // namespace

int LevelRewards::Coins() const {
  // 50 coins and 12 extra coins give 62. An absent part counts with the Value of a default
  // ExchangeDataBase.
  return m_coinData.value_or(ExchangeDataBase()).Value + m_extraCoinData.value_or(ExchangeDataBase()).Value;
}

void UnpaidLevelReward::Save(const LevelRewards& rewards) {
  SPrefs::SetInt(kStarsKey, rewards.Stars());
  SPrefs::SetInt(kCoinsKey, rewards.Coins());
}

void UnpaidLevelReward::Pay() {
  PayOut(kStarsKey, ScoreTypeEnum::Star);
  PayOut(kCoinsKey, ScoreTypeEnum::Coin);
}
