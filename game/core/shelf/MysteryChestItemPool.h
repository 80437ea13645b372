#pragma once

#include "game/core/shelf/BaseMysteryChest.h"

// Lets a feature change a chest's PoolMultiplier for one deal.
class I_PoolMultiplierFunction {
 public:
  virtual ~I_PoolMultiplierFunction() = default;

  virtual float GetValue(float value) = 0;
};

// Deals the rewards of a chest, all but the big one, by weight. The more have been given, the likelier a repeat.
class MysteryChestItemPool {
 public:
  using Reward = std::optional<MysteryChestRewardData>;

  explicit MysteryChestItemPool(BaseMysteryChest chest);

  // None when there is nothing to deal, or all weights are 0.
  Reward PopReward(I_PoolMultiplierFunction* poolMultiplierFunc = nullptr);
  // Restores what GetGivenRewardIds has given; ids that are not waiting are passed over.
  void InitGivenRewards(const std::vector<int>& rewardIds);
  std::vector<int> GetGivenRewardIds() const;

 private:
  using Rewards = BaseMysteryChest::Rewards;

  // The chance of a new reward never falls below so many per cent.
  static constexpr int poolRatioLimit = 10;

  int ChanceOfNew(I_PoolMultiplierFunction* poolMultiplierFunc) const;
  Reward FromWaitingPool();
  Reward FromGivenPool() const;
  MysteryChestRewardData Give(Rewards::const_iterator waiting);

  BaseMysteryChest _chest;
  Rewards _waitingRewards;
  Rewards _givenRewards;
  Rewards _givenUniqueRewards;
};
