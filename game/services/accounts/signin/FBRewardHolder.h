#pragma once

#include <vector>

#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/helpers/ItemAmountPair.h"

// What a player gets, once, for signing in.
struct FBRewardHolder {
  static inline const std::vector<ItemAmountPair> boosterInfos = {{RewardableItemEnum::Unlimited_Life, 10},
                                                                  {RewardableItemEnum::Coin, 10}};

  static bool IsCollected() { return SPrefs::GetInt(DBKeys::FBLoginRewardCollected) == 1; }
};
