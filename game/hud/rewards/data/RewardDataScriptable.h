#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What a feature gives; the base of the offers' records.
struct RewardDataScriptable {
  static void Describe(Description<RewardDataScriptable>& type);

  std::vector<ItemAmountPair> giveRewards;
};

using RewardDataList = RewardDataScriptable;

// A list of rewards for each level.
struct MultiRewardDataScriptable {
  static void Describe(Description<MultiRewardDataScriptable>& type);

  // Levels count from 1; those past the list take its last entry.
  std::vector<ItemAmountPair> RewardsOfLevel(int level) const;

  std::vector<RewardDataList> giveRewards;
};
