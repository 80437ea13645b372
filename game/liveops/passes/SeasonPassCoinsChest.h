#pragma once

#include <string>
#include <vector>

#include "game/liveops/passes/SeasonPassRecords.h"

// ACTIVE: all steps are reached, but the pass is not bought.
enum class SeasonPassCoinsChestState { NOT_ACTIVE, ACTIVE, READY_TO_CLAIM_REWARDS, REWARDS_CLAIMED };

// Keys beyond the last step become coins, which a buyer takes as they come, and the rest when the period ends. Other
// items lie in it once. Pass and player must outlive it.
class SeasonPassCoinsChest {
 public:
  static constexpr char SeasonPassChestRewardClaimKey[] = "{0}CoinChest";

  SeasonPassCoinsChest(const SeasonPassData& pass, const SeasonPassStateData& state, SeasonPassPlayerData& player);

  void UpdateChestState();
  void SetSeasonPassChestState(SeasonPassCoinsChestState state) { seasonPassCoinsChestState = state; }
  bool IsSeasonPassChestActive() const { return seasonPassCoinsChestState != SeasonPassCoinsChestState::NOT_ACTIVE; }
  bool IsSeasonPassChestActive(int totalKeys) const { return totalKeys >= seasonPassData.GetTotalRequiredRewardKeys(); }
  int GetNextCoinsRewardTarget(int totalKeys) const;
  std::string SeasonPassCoinChestRewardKey() const;
  bool IsSeasonPassCoinsChestRewardCollected() const;
  bool CanClaimSeasonPassCoinsChest() const;
  std::vector<ItemAmountPair> GetClaimableRewardData() const;
  // Also if it is not worth a claim yet.
  bool HoldsAnything() const;
  // Stores the claim; the caller credits the items.
  std::vector<ItemAmountPair> TakeReward();
  // The same, credited.
  void OnClaimChestReward();

  SeasonPassCoinsChestState seasonPassCoinsChestState = SeasonPassCoinsChestState::NOT_ACTIVE;
  // What is in it, and what it has paid in this period.
  int currentCoinsCount = 0;
  int paidCoins = 0;
  int nextCoinsRewardTarget = 0;
  int keysUsedInChest = 0;

 private:
  int PaidOf(int earned) const;

  const SeasonPassData& seasonPassData;
  SeasonPassStateData seasonPassStateData;
  SeasonPassPlayerData& player;
};
