#pragma once

#include <array>
#include <span>
#include <vector>

#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/ItemAmountPair.h"

enum class RewardDataTypeEnum { Single = 0, Multiple = 1 };

struct RewardStruct {
  bool operator==(const RewardStruct&) const = default;

  RewardableItemEnum rewardType{};
  int value = 0;
};

// The reward for a day, or for a rank in an event.
struct Daily100RewardData {
  using enum RewardableItemEnum;
  static constexpr std::array TotalRewardsType{Coin,
                                               Mallet,
                                               TNT,
                                               MagicWand,
                                               MultiRocket,
                                               MultiColorBooster,
                                               BombAndRocket,
                                               Unlimited_BombAndRocket,
                                               Unlimited_Life,
                                               Unlimited_MultiColorBooster,
                                               Unlimited_Propeller};

  static RewardStruct GetRewardStruct(const ItemAmountPair& pair) { return {pair.itemType, pair.amount}; }

  // `pairs` are the `Items` of a daily reward, or the `rewardList` of an event's rank. Without pairs, the type is
  // Multiple and the list stays empty.
  explicit Daily100RewardData(std::span<const ItemAmountPair> pairs);

  RewardDataTypeEnum type = RewardDataTypeEnum::Single;
  RewardStruct singleReward;
  std::vector<RewardStruct> multipleReward;
};
