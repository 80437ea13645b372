/*
 * Holds the prices and the win rewards as data, and hands them out through one shared instance.
 */
#pragma once

#include "engine/objects/Component.h"
#include "game/hud/rewards/data/RewardDataScriptable.h"

// Prices in coins.
struct ConfigDataSO {
  static void Describe(Description<ConfigDataSO>& type);

  int BoosterPurchaseInCoin = 10;
  int SlotClearUsingCoin = 10;
};

// The prices in the tray game, and the rewards for its levels.
class GameDataManager final : public Component {
 public:
  // Empty until the first OnCreated has run, so a caller must not read prices before that.
  static inline Ref<GameDataManager> Instance;
  static void Describe(Description<GameDataManager>& type);

  int BoosterPurchaseValue() const { return dataSO.BoosterPurchaseInCoin; }
  int SlotClearUsingCoinValue() const { return dataSO.SlotClearUsingCoin; }
  // Returns the list by value, so the caller can change it without touching the stored rewards.
  std::vector<ItemAmountPair> GetCurrentLevelReward(int levelNo) const {
    return levelWinReward.RewardsOfLevel(levelNo);
  }

  void OnCreated() override;

 private:
  ConfigDataSO dataSO;
  MultiRewardDataScriptable levelWinReward;
};
