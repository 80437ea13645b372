#include "game/shell/helpers/UnusedPayment.h"

#include <algorithm>
#include <array>

#include "engine/json/Json.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"

namespace {

using Items = std::vector<ItemAmountPair>;

struct Keys {
  const char* items;
  const char* name;
  // What will count as spent.
  const char* coins;
};

constexpr Keys kUnused{"UnusedPayment", "UnusedPaymentName", "UnusedPaymentCoins"};
constexpr Keys kUsed{"UsedPayment", "UsedPaymentName", "UsedPaymentCoins"};
constexpr Keys kVideo{"UngivenVideoReward", "UngivenVideoRewardName", "UngivenVideoRewardCoins"};

const Keys& KeysOf(UnusedPayment::By by) { return by == UnusedPayment::By::Coins ? kUnused : kVideo; }

void Delete(const Keys& keys) {
  for (const char* const key : {keys.items, keys.name, keys.coins}) SPrefs::DeleteKey(key);
}

void Store(const Keys& keys, const Items& items, std::string_view name) {
  SPrefs::SetString(keys.items, Json::Write(items));
  SPrefs::SetString(keys.name, name);
}

std::optional<Items> ItemsOf(const Keys& keys) { return Json::Read<Items>(SPrefs::GetString(keys.items)); }

void AddTo(const Keys& keys, const Items& added, std::string_view name) {
  Items items = ItemsOf(keys).value_or(Items());
  for (const ItemAmountPair& item : added) {
    const auto same = std::ranges::find(items, item.itemType, &ItemAmountPair::itemType);
    same == items.end() ? void(items.push_back(item)) : void(same->amount += item.amount);
  }
  std::erase_if(items, [](const ItemAmountPair& item) { return item.amount == 0; });
  items.empty() ? Delete(keys) : Store(keys, items, name);
}

void Move(const Keys& from, const Keys& to) {
  if (!SPrefs::HasKey(from.items)) return;
  AddTo(to, ItemsOf(from).value_or(Items()), SPrefs::GetString(from.name));
  SPrefs::SetInt(to.coins, SPrefs::GetInt(to.coins) + SPrefs::GetInt(from.coins));
  Delete(from);
}

}  // namespace

void UnusedPayment::Note(const Items& items, std::string_view name) {
  Use();
  Store(kUnused, items, name);
}

void UnusedPayment::NoteCoins(int price, std::string_view name) {
  Note({{RewardableItemEnum::Coin, price}}, name);
  SPrefs::SetInt(kUnused.coins, price);
}

void UnusedPayment::NoteVideo(const Items& items) { Store(kVideo, items, "Watch Ad Rewards"); }

void UnusedPayment::Use() { Move(kUnused, kUsed); }

void UnusedPayment::Restore() { Move(kUsed, kUnused); }

void UnusedPayment::NoteUsed(const ItemAmountPair& item, std::string_view name) { AddTo(kUsed, {item}, name); }

void UnusedPayment::Forget(By by) {
  if (by == By::Video) return Delete(kVideo);
  const int coins = SPrefs::GetInt(kUnused.coins) + SPrefs::GetInt(kUsed.coins);
  Delete(kUnused);
  Delete(kUsed);
  if (coins > 0) GameDelegates::Raise_OnCoinsUsed(coins);
}

bool UnusedPayment::IsNoted(By by) { return SPrefs::HasKey(KeysOf(by).items); }

bool UnusedPayment::IsAnyNoted() {
  return std::ranges::any_of(std::array{kUnused, kUsed, kVideo},
                             [](const Keys& keys) { return SPrefs::HasKey(keys.items); });
}

std::optional<UnusedPayment::Payment> UnusedPayment::Take(By by) {
  const std::optional<Items> items = ItemsOf(KeysOf(by));
  const std::string name = SPrefs::GetString(KeysOf(by).name);
  Delete(KeysOf(by));
  return items ? std::optional(Payment{*items, name}) : std::nullopt;
}
