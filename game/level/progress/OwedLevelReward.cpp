/*
 * Holds the reward of a won level in stored notes until it is paid. Owe writes the amounts, and
 * either Settle drops them because the caller pays, or Pay credits them itself. Pay then leaves a
 * second note of what it paid, which TakeUntold hands out once.
 */
#include "game/level/progress/OwedLevelReward.h"

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/reports/LevelReports.h"
#include "game/ports/ShopPort.h"

namespace {

constexpr char kStarsKey[] = "UnpaidLevelStars";
constexpr char kCoinsKey[] = "UnpaidLevelCoins";
constexpr char kUntoldKey[] = "UntoldLevelReward";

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
  // The amounts must be read before this, as it deletes them.
  Settle();
  LevelReports::SendOwedWin(coins);
  if (coins > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, coins);
  if (stars > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Star, stars);
  std::vector<ItemAmountPair> paid;
  if (stars > 0) paid.emplace_back(RewardableItemEnum::Star, stars);
  if (coins > 0) paid.emplace_back(RewardableItemEnum::Coin, coins);
  if (!paid.empty()) SPrefs::SetString(kUntoldKey, Json::Write(paid));
  if (coins > 0 || stars > 0) ShopPort::Get().IncreasePotAmount();
}

std::vector<ItemAmountPair> OwedLevelReward::TakeUntold() {
  // A note that is missing or can't be read gives an empty list.
  const auto paid = Json::Read<std::vector<ItemAmountPair>>(SPrefs::GetString(kUntoldKey));
  SPrefs::DeleteKey(kUntoldKey);
  return paid.value_or(std::vector<ItemAmountPair>());
}

// Owe stores the coins even when they are 0, so their key alone shows that a reward is still owed.
bool OwedLevelReward::IsUntold() { return SPrefs::HasKey(kUntoldKey) || SPrefs::HasKey(kCoinsKey); }
