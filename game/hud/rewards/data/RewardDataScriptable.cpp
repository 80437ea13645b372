#include "game/hud/rewards/data/RewardDataScriptable.h"

#include <algorithm>

#include "engine/objects/Description.h"

void RewardDataScriptable::Describe(Description<RewardDataScriptable>& type) {
  type.Field("giveRewards", &RewardDataScriptable::giveRewards);
}

void MultiRewardDataScriptable::Describe(Description<MultiRewardDataScriptable>& type) {
  type.Field("giveRewards", &MultiRewardDataScriptable::giveRewards);
}

std::vector<ItemAmountPair> MultiRewardDataScriptable::RewardsOfLevel(int level) const {
  if (giveRewards.empty()) return {};
  return giveRewards[size_t(std::clamp(level, 1, int(giveRewards.size())) - 1)].giveRewards;
}
