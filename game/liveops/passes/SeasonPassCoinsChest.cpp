#include "game/liveops/passes/SeasonPassCoinsChest.h"

#include <algorithm>

#include "engine/json/Format.h"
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
  if (!player.HasBought(seasonPassData.SeasonPassTypeID())) return SetSeasonPassChestState(ACTIVE);
  SetSeasonPassChestState(IsSeasonPassCoinsChestRewardCollected() ? REWARDS_CLAIMED : READY_TO_CLAIM_REWARDS);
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
  return seasonPassCoinsChestState == SeasonPassCoinsChestState::READY_TO_CLAIM_REWARDS &&
         !IsSeasonPassCoinsChestRewardCollected();
}

std::vector<ItemAmountPair> SeasonPassCoinsChest::GetClaimableRewardData() const {
  std::vector<ItemAmountPair> items = seasonPassData.seasonPassChestRewardData.giveRewards;
  if (currentCoinsCount > 0) items.emplace(items.begin(), RewardableItemEnum::Coin, currentCoinsCount);
  return items;
}

void SeasonPassCoinsChest::OnClaimChestReward() {
  player.collectedRewardsIDs.push_back(SeasonPassCoinChestRewardKey());
  player.SaveRewardsPlayerData();
  SetSeasonPassChestState(SeasonPassCoinsChestState::REWARDS_CLAIMED);
  GameExtensions::AddInInventory(GetClaimableRewardData());
}
