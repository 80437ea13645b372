#include "game/services/accounts/cloudsave/BoughtItems.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/shell/payouts/Payouts.h"

namespace {

using BoughtItems::AmountIn;
using BoughtItems::Totals;

constexpr char kBoughtKey[] = "BoughtSinceCloudCopy";

Totals LoadBought() { return Json::Read<Totals>(SPrefs::GetString(kBoughtKey)).value_or(Totals()); }
void SaveBought(const Totals& bought) {
  bought.empty() ? SPrefs::DeleteKey(kBoughtKey) : SPrefs::SetString(kBoughtKey, Json::Write(bought));
}

// Returns true if the player has spent bought coins. These no longer count as bought then.
bool StrikeSpentCoins() {
  Totals bought = LoadBought();
  const int64_t coins = MyDB::GetIntData(DBKeys::CoinStorage);
  if (coins >= AmountIn(bought, DBKeys::CoinStorage)) return false;
  bought[DBKeys::CoinStorage] = coins;
  SaveBought(bought);
  return true;
}

Totals Owned() {
  Totals owned;
  for (const SavedValues::Value& balance : SavedValues::Balances())
    owned[balance.key] = SPrefs::GetInt(balance.key, balance.startAmount);
  for (const auto& [item, kind] : DataStoreManager::TimedItems())
    owned[EnumName(item)] = DataStoreManager::GetAmount(item);
  return owned;
}

std::string KeyOf(RewardableItemEnum item) {
  if (item == RewardableItemEnum::Coin) return DBKeys::CoinStorage;
  if (item == RewardableItemEnum::Star) return DBKeys::StarStorage;
  if (const BoosterKind* const booster = BoosterKinds::Of(item)) return booster->storageKey;
  const auto isTimed = [item](const auto& timed) { return timed.first == item; };
  return std::ranges::any_of(DataStoreManager::TimedItems(), isTimed) ? EnumName(item) : "";
}

}  // namespace

int64_t BoughtItems::AmountIn(const Totals& totals, const std::string& key) {
  const auto amount = totals.find(key);
  return amount == totals.end() ? 0 : amount->second;
}

void BoughtItems::RunDelivery(const std::function<void()>& deliver) {
  // Read this before the delivery. If another delivery runs within this one, its part would otherwise count twice.
  Totals bought = LoadBought();
  const Totals before = Owned();
  deliver();
  for (const auto& [key, amount] : Owned()) {
    if (const int64_t added = amount - AmountIn(before, key); added > 0) bought[key] += added;
  }
  SaveBought(bought);
}

void BoughtItems::RunCoinPurchase(const std::function<void()>& trade) {
  const Totals before = LoadBought();
  RunDelivery(trade);
  if (!StrikeSpentCoins()) SaveBought(before);
}

void BoughtItems::NoteTraded(const std::vector<ItemAmountPair>& prize) {
  if (StrikeSpentCoins()) Note(prize);
}

Totals BoughtItems::TotalsOf(const std::vector<ItemAmountPair>& items) {
  Totals totals;
  for (const ItemAmountPair& item : items) {
    if (const std::string key = KeyOf(item.itemType); !key.empty()) totals[key] += item.amount;
  }
  return totals;
}

Totals BoughtItems::Unsaved() {
  Totals bought = LoadBought();
  const Totals owned = Owned();
  for (auto& [key, amount] : bought) amount = std::min(amount, AmountIn(owned, key));
  return bought;
}

void BoughtItems::Add(const Totals& bought) {
  // If the store has no entry yet, adds to the amount that every player begins with.
  for (const SavedValues::Value& balance : SavedValues::Balances()) {
    if (const int64_t amount = AmountIn(bought, balance.key); amount > 0)
      SPrefs::SetInt(balance.key, int(SPrefs::GetInt(balance.key, balance.startAmount) + amount));
  }
  // Items that run for a time begin to run when the main screen has shown them to the player.
  Payouts::Items times;
  for (const auto& [item, kind] : DataStoreManager::TimedItems())
    times.emplace_back(item, int(AmountIn(bought, EnumName(item))));
  std::erase_if(times, [](const ItemAmountPair& time) { return time.amount <= 0; });
  Payouts::AddReceipt(times, {});
  Note(bought);
}

void BoughtItems::Note(const std::vector<ItemAmountPair>& prize) { Note(TotalsOf(prize)); }

void BoughtItems::Note(const Totals& bought) {
  Totals all = LoadBought();
  for (const auto& [key, amount] : bought) all[key] += amount;
  SaveBought(all);
}

void BoughtItems::NoteSaved(const std::vector<SavedValues::Value>& balances) {
  Totals bought = LoadBought();
  for (const SavedValues::Value& balance : balances) bought.erase(balance.key);
  // The saved records have the items that run for a time. They were merged before the balances.
  for (const auto& [item, kind] : DataStoreManager::TimedItems()) bought.erase(EnumName(item));
  SaveBought(bought);
}
