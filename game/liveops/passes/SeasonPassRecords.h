#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/liveops/passes/SeasonPassData.h"

// What the player has bought and taken, as the store had it when this was made.
struct SeasonPassPlayerData {
  static constexpr char PurchasedPassIDsSeperator = '$';
  static constexpr char CollectedRewardsIDsSeperator = '$';

  static SeasonPassPlayerData Stored();
  static void ResetCurrentSeasonPassKeys();

  SeasonPassPlayerData() = default;
  SeasonPassPlayerData(std::string activeID, std::string_view purchased, std::string_view collected);

  bool HasBought(std::string_view typeID) const;
  bool HasCollected(std::string_view rewardID) const;
  // Also in a period whose list of them is gone.
  bool HasEverCollected(std::string_view rewardID) const;
  // The caller stores and credits it.
  void AddCollected(std::string rewardID, const std::vector<ItemAmountPair>& items, bool isOfPurchase);
  void SaveCurrentSeasonPassID() const;
  void SavePurchasedSeasonPassPlayerData() const;
  void SaveRewardsPlayerData() const;

  std::string currentActiveSeasonPassID;
  std::vector<std::string> purchasedSeasonPassIDs;
  std::vector<std::string> collectedRewardsIDs;
};

// How far a number of keys reaches in a pass. Past the last step the chest's blocks are the targets.
struct SeasonPassStateData {
  SeasonPassStateData() = default;
  SeasonPassStateData(const SeasonPassData& pass, int totalKeys);

  // The keys towards the next target.
  int currentSeasonPassProgress = 0;
  // The number of steps that are reached.
  int currentSeasonPassRewardIndex = 0;
  int nextSeasonPassRewardIndex = 1;
  int nextSeasonPassTarget = 0;
  int totalKeysCollected = 0;
};

// One entry for each kind, in the order of their first coming.
struct SeasonPassRewardCollection {
  void AddRewards(const ItemAmountPair& pair);
  void AddRewards(const std::vector<ItemAmountPair>& pairs);

  std::vector<ItemAmountPair> rewards;
};

// The numbers that the panel shows, taken from the controller.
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
