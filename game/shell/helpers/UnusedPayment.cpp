#include "game/shell/helpers/UnusedPayment.h"

#include "engine/json/Json.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"

namespace {

struct Keys {
  const char* items;
  const char* name;
};

// By UnusedPayment::By.
constexpr Keys kKeys[] = {{"UnusedPayment", "UnusedPaymentName"}, {"UngivenVideoReward", "UngivenVideoRewardName"}};

constexpr char kCoinsToCountKey[] = "UnusedPaymentCoins";

const Keys& KeysOf(UnusedPayment::By by) { return kKeys[size_t(by)]; }

void Delete(UnusedPayment::By by) {
  SPrefs::DeleteKey(KeysOf(by).items);
  SPrefs::DeleteKey(KeysOf(by).name);
}

void Store(UnusedPayment::By by, const std::vector<ItemAmountPair>& items, std::string_view name) {
  SPrefs::SetString(KeysOf(by).items, Json::Write(items));
  SPrefs::SetString(KeysOf(by).name, name);
}

}  // namespace

void UnusedPayment::Note(const std::vector<ItemAmountPair>& items, std::string_view name) {
  Forget();
  Store(By::Coins, items, name);
}

void UnusedPayment::NoteCoins(int price, std::string_view name) {
  Note({{RewardableItemEnum::Coin, price}}, name);
  SPrefs::SetInt(kCoinsToCountKey, price);
}

void UnusedPayment::NoteVideo(const std::vector<ItemAmountPair>& items) { Store(By::Video, items, "Watch Ad Rewards"); }

void UnusedPayment::Forget(By by) {
  if (!IsNoted(by)) return;
  Delete(by);
  const int coins = by == By::Coins ? SPrefs::GetInt(kCoinsToCountKey) : 0;
  if (coins == 0) return;
  SPrefs::DeleteKey(kCoinsToCountKey);
  GameDelegates::Raise_OnCoinsUsed(coins);
}

bool UnusedPayment::IsNoted(By by) { return SPrefs::HasKey(KeysOf(by).items); }

std::optional<UnusedPayment::Payment> UnusedPayment::Take(By by) {
  const auto items = Json::Read<std::vector<ItemAmountPair>>(SPrefs::GetString(KeysOf(by).items));
  const std::string name = SPrefs::GetString(KeysOf(by).name);
  Delete(by);
  if (by == By::Coins) SPrefs::DeleteKey(kCoinsToCountKey);
  return items ? std::optional(Payment{*items, name}) : std::nullopt;
}
