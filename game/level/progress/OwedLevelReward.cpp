#include "game/level/progress/OwedLevelReward.h"

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/reports/LevelReports.h"
#include "game/ports/ShopPort.h"

namespace {

constexpr char kStarsKey[] = "UnpaidLevelStars";
constexpr char kCoinsKey[] = "UnpaidLevelCoins";
constexpr char kPaidKey[] = "PaidLevels";
constexpr char kUntoldKey[] = "UntoldLevelReward";
// More than anybody wins before his devices meet.
constexpr size_t kMostNoted = 100;

struct PaidLevel {
  static void Describe(Description<PaidLevel>& type) {
    type.Field("level", &PaidLevel::level).Field("stars", &PaidLevel::stars).Field("coins", &PaidLevel::coins);
  }

  int level = 0;
  int stars = 0;
  int coins = 0;
};

using PaidLevels = std::vector<PaidLevel>;

PaidLevels NotedLevels() { return Json::Read<PaidLevels>(SPrefs::GetString(kPaidKey)).value_or(PaidLevels()); }

}  // namespace

void OwedLevelReward::Owe(int stars, int coins) {
  SPrefs::SetInt(kStarsKey, stars);
  SPrefs::SetInt(kCoinsKey, coins);
}

void OwedLevelReward::Settle() {
  // The win has moved the player on.
  const PaidLevel paid{MyDB::GetIntData(DBKeys::Level) - 1, SPrefs::GetInt(kStarsKey), SPrefs::GetInt(kCoinsKey)};
  if (paid.stars > 0 || paid.coins > 0) {
    PaidLevels levels = NotedLevels();
    levels.push_back(paid);
    if (levels.size() > kMostNoted) levels.erase(levels.begin());
    SPrefs::SetString(kPaidKey, Json::Write(levels));
  }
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
  std::vector<ItemAmountPair> paid;
  if (stars > 0) paid.emplace_back(RewardableItemEnum::Star, stars);
  if (coins > 0) paid.emplace_back(RewardableItemEnum::Coin, coins);
  if (!paid.empty()) SPrefs::SetString(kUntoldKey, Json::Write(paid));
  if (coins > 0 || stars > 0) ShopPort::Get().IncreasePotAmount();
}

std::vector<ItemAmountPair> OwedLevelReward::TakeUntold() {
  const auto paid = Json::Read<std::vector<ItemAmountPair>>(SPrefs::GetString(kUntoldKey));
  SPrefs::DeleteKey(kUntoldKey);
  return paid.value_or(std::vector<ItemAmountPair>());
}

bool OwedLevelReward::IsUntold() { return SPrefs::HasKey(kUntoldKey) || SPrefs::HasKey(kCoinsKey); }

OwedLevelReward::Paid OwedLevelReward::PaidFor(int first, int end) {
  Paid sum;
  for (const PaidLevel& paid : NotedLevels()) {
    if (paid.level < first || paid.level >= end) continue;
    sum.stars += paid.stars;
    sum.coins += paid.coins;
  }
  return sum;
}
