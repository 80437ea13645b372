#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/liveops/passes/SeasonPassRecords.h"

// ACTIVE: all steps are reached, but the pass is not bought.
enum class SeasonPassCoinsChestState { NOT_ACTIVE, ACTIVE, READY_TO_CLAIM_REWARDS, REWARDS_CLAIMED };

// Keys beyond the last step become coins, which lie in it with other items. A buyer takes it once in a period. Pass and
// player must outlive it.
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
  // Stores the claim; the caller credits the items.
  std::vector<ItemAmountPair> TakeReward();
  // A period that has ended by a clock that was ahead goes on, and its coins still grow.
  void NotePart();
  // Among the claims that are stored.
  static bool IsMarkOfPart(std::string_view id) { return id.find('+') != std::string_view::npos; }
  // Earlier games too have paid it in parts, and noted up to how many coins. What has come since is owed at the
  // period's end.
  std::vector<ItemAmountPair> TakeRestOfParts();
  // Stores the claim and credits the items.
  void OnClaimChestReward();

  SeasonPassCoinsChestState seasonPassCoinsChestState = SeasonPassCoinsChestState::NOT_ACTIVE;
  int currentCoinsCount = 0;
  int nextCoinsRewardTarget = 0;
  int keysUsedInChest = 0;

 private:
  std::string MarkOfParts() const;
  void Note(const std::string& id, const std::vector<ItemAmountPair>& items);

  const SeasonPassData& seasonPassData;
  SeasonPassStateData seasonPassStateData;
  SeasonPassPlayerData& player;
};
