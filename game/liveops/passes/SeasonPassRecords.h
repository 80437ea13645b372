#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/liveops/passes/SeasonPassData.h"

// What the player has bought and claimed in the passes. This is a copy of the stored data: call the `Save` functions to
// store changes.
struct SeasonPassPlayerData {
  static constexpr char PurchasedPassIDsSeperator = '$';
  static constexpr char CollectedRewardsIDsSeperator = '$';

  static SeasonPassPlayerData Stored();
  static void ResetCurrentSeasonPassKeys();

  SeasonPassPlayerData() = default;
  SeasonPassPlayerData(std::string activeID, std::string_view purchased, std::string_view collected);

  bool HasBought(std::string_view typeID) const;
  bool HasCollected(std::string_view rewardID) const;
  // Unlike HasCollected, also finds claims that are no longer in `collectedRewardsIDs`, for example those of older
  // periods.
  bool HasEverCollected(std::string_view rewardID) const;
  // Adds the reward to the claimed ones. The caller must save this object and pay the items.
  void AddCollected(std::string rewardID, const std::vector<ItemAmountPair>& items, bool isOfPurchase);
  void SaveCurrentSeasonPassID() const;
  void SavePurchasedSeasonPassPlayerData() const;
  void SaveRewardsPlayerData() const;

  std::string currentActiveSeasonPassID;
  std::vector<std::string> purchasedSeasonPassIDs;
  std::vector<std::string> collectedRewardsIDs;
};

// How far a number of keys reaches in a pass. After the last step, each target is the next block of keys for the coin
// chest, for example 10 keys.
struct SeasonPassStateData {
  SeasonPassStateData() = default;
  SeasonPassStateData(const SeasonPassData& pass, int totalKeys);

  // The keys that the player has won towards the next target.
  int currentSeasonPassProgress = 0;
  // How many steps the player has reached.
  int currentSeasonPassRewardIndex = 0;
  int nextSeasonPassRewardIndex = 1;
  int nextSeasonPassTarget = 0;
  int totalKeysCollected = 0;
};

// A list of items in which each kind of item has only one entry.
struct SeasonPassRewardCollection {
  void AddRewards(const ItemAmountPair& pair);
  void AddRewards(const std::vector<ItemAmountPair>& pairs);

  std::vector<ItemAmountPair> rewards;
};

// The numbers that the passes' panel shows, copied from SeasonPassController.
struct SeasonPassPanelUIData {
  SeasonPassPanelUIData();
  explicit SeasonPassPanelUIData(int totalKeys);

  void PrintData() const;

  int seasonPassProgress = 0;
  int nextSeasonPassProgressTarget = 0;
  int currentSeasonPassRewardIndex = 0;
  int nextSeasonPassRewardIndex = 0;
  bool isSeasonPassPurchased = false;
  bool isSeasonPassCoinsChestActive = false;
  int nextCoinChestRewardTarget = 0;
};
