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

// Pictures of rewards that an offer uses instead of the usual ones.
struct RewardsSpriteDatas {
  static void Describe(Description<RewardsSpriteDatas>& type);

  // Returns null if there is no picture for this kind.
  std::shared_ptr<const Sprite> GetRewardSprite(const RewardDataType& reward) const;

  std::vector<RewardDatasWithSprite> AllRewards;
};
