#pragma once

#include "game/core/shelf/BaseMysteryChest.h"

// Changes a chest's PoolMultiplier for one call of PopReward.
class I_PoolMultiplierFunction {
 public:
  virtual ~I_PoolMultiplierFunction() = default;

  virtual float GetValue(float value) = 0;
};

// Draws the rewards of a chest by their weights, but never the big reward. The more rewards it has given, the more
// likely it gives one of them again.
class MysteryChestItemPool {
 public:
  using Reward = std::optional<MysteryChestRewardData>;

  explicit MysteryChestItemPool(BaseMysteryChest chest);

  // Returns std::nullopt if there is no reward, or if all weights are 0.
  Reward PopReward(I_PoolMultiplierFunction* poolMultiplierFunc = nullptr);
  // Marks these rewards as given, for example after a restart. The ids come from GetGivenRewardIds; unknown ones are
  // ignored.
  void InitGivenRewards(const std::vector<int>& rewardIds);
  std::vector<int> GetGivenRewardIds() const;

 private:
  using Rewards = BaseMysteryChest::Rewards;

  // The minimum chance of a reward that the chest hasn't given yet, in per cent.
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
