#pragma once

#include <memory>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

struct Sprite;

struct RewardDatasWithSprite {
  static void Describe(Description<RewardDatasWithSprite>& type);

  RewardDataType RewardType;
  std::shared_ptr<const Sprite> RewardImg;
};

// An offer's own pictures of its rewards.
struct RewardsSpriteDatas {
  static void Describe(Description<RewardsSpriteDatas>& type);

  // None for a kind that it lacks.
  std::shared_ptr<const Sprite> GetRewardSprite(const RewardDataType& reward) const;

  std::vector<RewardDatasWithSprite> AllRewards;
};
