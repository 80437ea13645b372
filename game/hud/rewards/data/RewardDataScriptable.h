#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// The rewards that a feature gives, such as a pass.
struct RewardDataScriptable {
  static void Describe(Description<RewardDataScriptable>& type);

  std::vector<ItemAmountPair> giveRewards;
};

using RewardDataList = RewardDataScriptable;

// A list of rewards for each level.
struct MultiRewardDataScriptable {
  static void Describe(Description<MultiRewardDataScriptable>& type);

  // Returns the rewards for a level, counted from 1. Levels after the end of the list get the rewards of the last one.
  std::vector<ItemAmountPair> RewardsOfLevel(int level) const;

  std::vector<RewardDataList> giveRewards;
};
