#include "game/liveops/passes/SeasonPassCoinsChest.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

#include "engine/json/Format.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/purse/Purse.h"

namespace {

constexpr char kPaidUpTo = '+';

}  // namespace

SeasonPassCoinsChest::SeasonPassCoinsChest(const SeasonPassData& pass, const SeasonPassStateData& state,
                                           SeasonPassPlayerData& player)
    : seasonPassData(pass), seasonPassStateData(state), player(player) {
  UpdateChestState();
}

void SeasonPassCoinsChest::UpdateChestState() {
  using enum SeasonPassCoinsChestState;
  const int keys = seasonPassStateData.totalKeysCollected;
  if (!IsSeasonPassChestActive(keys)) return SetSeasonPassChestState(NOT_ACTIVE);
  keysUsedInChest = keys - seasonPassData.GetTotalRequiredRewardKeys();
  nextCoinsRewardTarget = GetNextCoinsRewardTarget(keys);
  const int earned = nextCoinsRewardTarget - seasonPassData.totalEquivalentCoinsForGoldenChest;
  paidCoins = PaidOf(earned);
  currentCoinsCount = earned - paidCoins;
  if (!player.HasBought(seasonPassData.SeasonPassTypeID())) return SetSeasonPassChestState(ACTIVE);
  const bool isEmptied = IsSeasonPassCoinsChestRewardCollected() && currentCoinsCount == 0;
  SetSeasonPassChestState(isEmptied ? REWARDS_CLAIMED : READY_TO_CLAIM_REWARDS);
}

// Each claim notes up to how many coins it has paid. Today's only mark without a number paid all there was.
int SeasonPassCoinsChest::PaidOf(int earned) const {
  const std::string mark = SeasonPassCoinChestRewardKey() + kPaidUpTo;
  std::optional<int> paid;
  for (const std::string& id : player.collectedRewardsIDs) {
    if (id.starts_with(mark)) paid = std::max(paid.value_or(0), std::atoi(id.c_str() + mark.size()));
  }
  if (!paid && IsSeasonPassCoinsChestRewardCollected()) return earned;
  return std::min(paid.value_or(0), earned);
}

int SeasonPassCoinsChest::GetNextCoinsRewardTarget(int totalKeys) const {
  const int blocks = (totalKeys - seasonPassData.GetTotalRequiredRewardKeys()) /
                     std::max(1, seasonPassData.totalEquivalentKeysForGoldenChest);
  return (blocks + 1) * seasonPassData.totalEquivalentCoinsForGoldenChest;
}

std::string SeasonPassCoinsChest::SeasonPassCoinChestRewardKey() const {
  return Format(SeasonPassChestRewardClaimKey, seasonPassData.SeasonPassTypeID());
}

bool SeasonPassCoinsChest::IsSeasonPassCoinsChestRewardCollected() const {
  return player.HasCollected(SeasonPassCoinChestRewardKey());
}

bool SeasonPassCoinsChest::CanClaimSeasonPassCoinsChest() const {
  return seasonPassCoinsChestState == SeasonPassCoinsChestState::READY_TO_CLAIM_REWARDS && currentCoinsCount > 0;
}

bool SeasonPassCoinsChest::HoldsAnything() const {
  return seasonPassCoinsChestState == SeasonPassCoinsChestState::READY_TO_CLAIM_REWARDS &&
         !GetClaimableRewardData().empty();
}

std::vector<ItemAmountPair> SeasonPassCoinsChest::GetClaimableRewardData() const {
  std::vector<ItemAmountPair> items;
  if (currentCoinsCount > 0) items.emplace_back(RewardableItemEnum::Coin, currentCoinsCount);
  const std::vector<ItemAmountPair>& firstTime = seasonPassData.seasonPassChestRewardData.giveRewards;
  if (!IsSeasonPassCoinsChestRewardCollected()) items.insert(items.end(), firstTime.begin(), firstTime.end());
  return items;
}

std::vector<ItemAmountPair> SeasonPassCoinsChest::TakeReward() {
  std::vector<ItemAmountPair> items = GetClaimableRewardData();
  const std::string key = SeasonPassCoinChestRewardKey();
  if (!IsSeasonPassCoinsChestRewardCollected()) player.collectedRewardsIDs.push_back(key);
  player.collectedRewardsIDs.push_back(Concat(key, kPaidUpTo, paidCoins + currentCoinsCount));
  Purse::Claim(player.collectedRewardsIDs.back(), Purse::Round::ForGood(), items);
  player.SaveRewardsPlayerData();
  UpdateChestState();
  return items;
}

void SeasonPassCoinsChest::OnClaimChestReward() { GameExtensions::AddInInventory(TakeReward()); }
