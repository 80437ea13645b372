/*
 * Reads and changes balances, most of them stored in MyDB under a key for each kind; timed items
 * live in UnlockPort. A RewardableItemEnum is first translated by the tables or BoosterKinds, and
 * then handled by the overload for its own type. For currencies and boosters, SetAmount reads the
 * old balance, records the change for analytics, stores the sum and tells the listeners.
 * IgnoreUpdate holds back these last events, but not the storing or the recording.
 */
#include "game/core/wallet/DataStoreManager.h"

#include <algorithm>
#include <climits>
#include <cmath>

#include "game/core/items/BoosterKinds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/UnlockPort.h"

namespace {

constexpr int kMaxLives = 5;
constexpr int kMaxLivesWithSeasonPass = 8;
constexpr int kSecondsPerMinute = 60;
constexpr int kWalletReasonId = 1001;

constexpr std::pair<ScoreTypeEnum, const char*> kCurrencyKeys[] = {
    {ScoreTypeEnum::Coin, DBKeys::CoinStorage},
    {ScoreTypeEnum::Star, DBKeys::StarStorage},
    {ScoreTypeEnum::Life, DBKeys::LifeStorage},
};

// Used in both directions of the wallet, reading and adding, and handed out by TimedItems. A new
// timed reward needs a row here, or GetAmount returns 0 for it and SetAmount does nothing.
constexpr std::pair<RewardableItemEnum, UnlimitedTypeEnum> kTimedRewards[] = {
    {RewardableItemEnum::Unlimited_Life, UnlimitedTypeEnum::Life},
    {RewardableItemEnum::Unlimited_BombAndRocket, UnlimitedTypeEnum::BombAndRocket},
    {RewardableItemEnum::Unlimited_MultiColorBooster, UnlimitedTypeEnum::MultiColorBooster},
    {RewardableItemEnum::Unlimited_Propeller, UnlimitedTypeEnum::Propeller},
};

constexpr std::pair<RewardableItemEnum, ScoreTypeEnum> kCurrencyRewards[] = {
    {RewardableItemEnum::Coin, ScoreTypeEnum::Coin},
    {RewardableItemEnum::Star, ScoreTypeEnum::Star},
};

template <class Key, class Value, size_t N>
std::optional<Value> Find(const std::pair<Key, Value> (&table)[N], Key key) {
  for (const auto& row : table) {
    if (row.first == key) return row.second;
  }
  return std::nullopt;
}

// A type without a key counts as 0.
int AmountUnder(std::optional<const char*> key) { return key ? MyDB::GetIntData(*key) : 0; }

// The limit is looked up at each change of lives. If a player holds 8 lives and the pass is no
// longer recorded, spending one gives 7, which is then cut to 5.
int MostLives() {
  return MyDB::GetStringData(DBKeys::SeasonPassPurchaseIDs).empty() ? kMaxLives : kMaxLivesWithSeasonPass;
}

// Adds the numbers without an overflow. A sum that is too large becomes the largest int.
int Plus(int amount, int change) { return int(std::clamp<int64_t>(int64_t(amount) + change, INT_MIN, INT_MAX)); }

int Collected(int change) { return std::max(change, 0); }
// A change of -30 is recorded as 30 used and 0 collected, so neither number is negative.
int Used(int change) { return std::max(-change, 0); }

// Coins count for the area and for the level's balance, stars only for the area. Changes of lives
// aren't recorded.
void Record(ScoreTypeEnum type, int change) {
  if (change == 0) return;
  AnalyticsPort& analytics = AnalyticsPort::Get();
  if (type == ScoreTypeEnum::Coin) {
    const BalanceChange entry{.usedCoins = Used(change), .collectedCoins = Collected(change)};
    analytics.AddAreaEntry(entry);
    analytics.AddLevelBalanceEntry(entry);
  } else if (type == ScoreTypeEnum::Star) {
    analytics.AddAreaEntry({.usedStars = Used(change), .collectedStars = Collected(change)});
  }
}

void Record(Match3BoosterType type, int change) {
  if (change == 0) return;
  const BalanceChange entry{
      .boosterId = EnumName(type), .usedBoosterCount = Used(change), .collectedBoosterCount = Collected(change)};
  AnalyticsPort::Get().AddAreaEntry(entry);
  AnalyticsPort::Get().AddLevelBalanceEntry(entry);
}

}  // namespace

DataStoreManager::dataAmountChange<Match3BoosterType> DataStoreManager::BoosterTypeAmountChange;
DataStoreManager::dataAmountChange<ScoreTypeEnum> DataStoreManager::ScoreTypeAmountChange;
DataStoreManager::dataAmountChange<UnlimitedTypeEnum> DataStoreManager::UnlimitedTypeAmountChange;

int DataStoreManager::GetAmount(ScoreTypeEnum type) { return AmountUnder(Find(kCurrencyKeys, type)); }
int DataStoreManager::GetAmount(Match3BoosterType type) {
  const BoosterKind* const kind = BoosterKinds::Of(type);
  return kind ? MyDB::GetIntData(kind->storageKey) : 0;
}
int DataStoreManager::GetAmount(UnlimitedTypeEnum type) { return UnlockPort::Get().GetRemainingTime(type); }

int DataStoreManager::GetAmount(RewardableItemEnum type) {
  if (const BoosterKind* const booster = BoosterKinds::Of(type)) return GetAmount(booster->type);
  if (const auto currency = Find(kCurrencyRewards, type)) return GetAmount(*currency);
  // UnlockPort counts in seconds. The minutes are rounded to the nearest, halves to the even one:
  // 90 seconds give 2, and so do 150.
  if (const auto timed = Find(kTimedRewards, type))
    return int(std::nearbyint(GetAmount(*timed) / double(kSecondsPerMinute)));
  return type == RewardableItemEnum::WildCard ? MyDB::GetIntData(DBKeys::WildCardStorage) : 0;
}

std::span<const std::pair<RewardableItemEnum, UnlimitedTypeEnum>> DataStoreManager::TimedItems() {
  return kTimedRewards;
}

void DataStoreManager::SetAmount(ScoreTypeEnum type, int amountToAdd) {
  const int previous = GetAmount(type);
  const int amount = Plus(previous, amountToAdd);
  // Raised even while IgnoreUpdate is set, and before the new balance is stored. It carries the
  // change, not the sum.
  GameDelegates::RaiseOnCurrencyChange(type, amountToAdd);
  Record(type, amountToAdd);
  // Only the stored value is limited, not the one in the event. With 4 lives, no pass and 3 more,
  // 5 is stored, but the event says 7.
  if (const auto key = Find(kCurrencyKeys, type))
    MyDB::SETDATA(*key, type == ScoreTypeEnum::Life ? std::clamp(amount, 0, MostLives()) : amount);
  if (IgnoreUpdate) {
    // Overwrites a change that is already held, so only the last one is left for InvokeScoreType,
    // whatever its type.
    ScoreTypeData = {type, amount, previous};
  } else {
    ScoreTypeAmountChange.Raise({type, amount, previous});
  }
}

void DataStoreManager::SetAmount(Match3BoosterType type, int amountToAdd) {
  const int previous = GetAmount(type);
  const int amount = Plus(previous, amountToAdd);
  Record(type, amountToAdd);
  if (const BoosterKind* const kind = BoosterKinds::Of(type)) MyDB::SETDATA(kind->storageKey, amount);
  // Unlike a currency change, this event isn't kept for later.
  if (!IgnoreUpdate) BoosterTypeAmountChange.Raise({type, amount, previous});
}

void DataStoreManager::SetAmount(UnlimitedTypeEnum type, int amountInMinutes) {
  const int previous = GetAmount(type);
  // Cuts the minutes at 35791394, the most whose seconds still fit into an int.
  const int seconds = std::min(amountInMinutes, INT_MAX / kSecondsPerMinute) * kSecondsPerMinute;
  UnlockPort::Get().Activate(type, seconds, kWalletReasonId, 0);
  // The new amount is read back from UnlockPort, not calculated. IgnoreUpdate has no effect on
  // this event.
  UnlimitedTypeAmountChange.Raise({type, GetAmount(type), previous});
}

void DataStoreManager::SetAmount(RewardableItemEnum type, int amountToAdd) {
  if (const BoosterKind* const booster = BoosterKinds::Of(type)) return SetAmount(booster->type, amountToAdd);
  if (const auto currency = Find(kCurrencyRewards, type)) return SetAmount(*currency, amountToAdd);
  if (const auto timed = Find(kTimedRewards, type)) return SetAmount(*timed, amountToAdd);
  // Wild cards are stored directly, without an event or a record for analytics.
  if (type == RewardableItemEnum::WildCard) MyDB::SETDATA(DBKeys::WildCardStorage, Plus(GetAmount(type), amountToAdd));
}

void DataStoreManager::InvokeScoreType() {
  // The held change is taken out before it is raised, so a second call raises nothing.
  if (const auto held = std::exchange(ScoreTypeData, std::nullopt)) ScoreTypeAmountChange.Raise(*held);
  IgnoreUpdate = false;
}
