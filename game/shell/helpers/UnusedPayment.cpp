/*
 * Keeps unsettled entries in SPrefs, one for a purchase and one for a video reward, each under its
 * own three keys. The Note functions write an entry, which then ends in one of two ways: Forget
 * drops it once the goods have arrived, and Take hands it back for repayment. An entry counts as
 * noted if its items key exists. A new note overwrites the items and name of the earlier one from
 * the same source.
 */
#include "game/shell/helpers/UnusedPayment.h"

#include "engine/json/Json.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"

namespace {

using Items = std::vector<ItemAmountPair>;

struct Keys {
  const char* items;
  const char* name;
  // The key for the number of coins that count as spent later; see NoteCoins.
  const char* coins;
};

constexpr Keys kUnused{"UnusedPayment", "UnusedPaymentName", "UnusedPaymentCoins"};
constexpr Keys kVideo{"UngivenVideoReward", "UngivenVideoRewardName", "UngivenVideoRewardCoins"};

const Keys& KeysOf(UnusedPayment::By by) { return by == UnusedPayment::By::Coins ? kUnused : kVideo; }

void Delete(const Keys& keys) {
  for (const char* const key : {keys.items, keys.name, keys.coins}) SPrefs::DeleteKey(key);
}

void Store(const Keys& keys, const Items& items, std::string_view name) {
  SPrefs::SetString(keys.items, Json::Write(items));
  SPrefs::SetString(keys.name, name);
}

}  // namespace

void UnusedPayment::Note(const Items& items, std::string_view name) { Store(kUnused, items, name); }

// The price is stored twice. A price of 900 becomes an item pair of 900 coins, which Take can
// return, and the number 900, which Forget reports as spent.
void UnusedPayment::NoteCoins(int price, std::string_view name) {
  Note({{RewardableItemEnum::Coin, price}}, name);
  SPrefs::SetInt(kUnused.coins, price);
}

void UnusedPayment::NoteVideo(const Items& items) {
  if (!items.empty()) Store(kVideo, items, "Watch Ad Rewards");
}

void UnusedPayment::Forget(By by) {
  // Read before Delete, which removes this number too.
  const int coins = SPrefs::GetInt(KeysOf(by).coins);
  Delete(KeysOf(by));
  if (coins > 0) GameDelegates::Raise_OnCoinsUsed(coins);
}

bool UnusedPayment::IsNoted(By by) { return SPrefs::HasKey(KeysOf(by).items); }

bool UnusedPayment::IsAnyNoted() { return IsNoted(By::Coins) || IsNoted(By::Video); }

std::optional<UnusedPayment::Payment> UnusedPayment::Take(By by) {
  const std::optional<Items> items = Json::Read<Items>(SPrefs::GetString(KeysOf(by).items));
  const std::string name = SPrefs::GetString(KeysOf(by).name);
  // Delete comes after both reads. No coins are reported as spent here, because they go back to
  // the player.
  Delete(KeysOf(by));
  return items ? std::optional(Payment{*items, name}) : std::nullopt;
}
