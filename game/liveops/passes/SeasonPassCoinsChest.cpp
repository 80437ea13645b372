#include "game/liveops/passes/SeasonPassCoinsChest.h"

#include <algorithm>
#include <optional>

#include "engine/json/Format.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/GameExtensions.h"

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
  currentCoinsCount = nextCoinsRewardTarget - seasonPassData.totalEquivalentCoinsForGoldenChest;
  const bool isBought = player.HasBought(seasonPassData.SeasonPassTypeID());
  SetSeasonPassChestState(!isBought                                 ? ACTIVE
                          : IsSeasonPassCoinsChestRewardCollected() ? REWARDS_CLAIMED
                                                                    : READY_TO_CLAIM_REWARDS);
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
  return player.HasEverCollected(SeasonPassCoinChestRewardKey());
}

bool SeasonPassCoinsChest::CanClaimSeasonPassCoinsChest() const {
  return seasonPassCoinsChestState == SeasonPassCoinsChestState::READY_TO_CLAIM_REWARDS;
}

std::vector<ItemAmountPair> SeasonPassCoinsChest::GetClaimableRewardData() const {
  std::vector<ItemAmountPair> items;
  if (currentCoinsCount > 0) items.emplace_back(RewardableItemEnum::Coin, currentCoinsCount);
  const std::vector<ItemAmountPair>& fixed = seasonPassData.seasonPassChestRewardData.giveRewards;
  items.insert(items.end(), fixed.begin(), fixed.end());
  return items;
}

std::vector<ItemAmountPair> SeasonPassCoinsChest::TakeReward() {
  std::vector<ItemAmountPair> items = GetClaimableRewardData();
  Note(SeasonPassCoinChestRewardKey(), items);
  return items;
}

std::string SeasonPassCoinsChest::PaidCoinsPrefix() const { return SeasonPassCoinChestRewardKey() + '+'; }

void SeasonPassCoinsChest::NotePaidCoins() {
  player.collectedRewardsIDs.push_back(Concat(PaidCoinsPrefix(), currentCoinsCount));
  player.SaveRewardsPlayerData();
}

std::vector<ItemAmountPair> SeasonPassCoinsChest::ClaimUnpaidCoins() {
  const std::string mark = PaidCoinsPrefix();
  std::optional<int> paid;
  for (const std::string& id : player.collectedRewardsIDs) {
    if (id.starts_with(mark)) paid = std::max(paid.value_or(0), std::atoi(id.c_str() + mark.size()));
  }
  if (!paid || *paid >= currentCoinsCount) return {};
  std::vector<ItemAmountPair> items = {{RewardableItemEnum::Coin, currentCoinsCount - *paid}};
  Note(Concat(mark, currentCoinsCount), items);
  return items;
}

void SeasonPassCoinsChest::Note(const std::string& id, const std::vector<ItemAmountPair>& items) {
  player.AddCollected(id, items, true);
  player.SaveRewardsPlayerData();
  UpdateChestState();
}

void SeasonPassCoinsChest::OnClaimChestReward() { GameExtensions::AddInInventory(TakeReward()); }
