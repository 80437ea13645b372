/*
 * Stores exactly one pair as singleReward, with type left at Single, and puts any other number of
 * pairs into multipleReward in their given order.
 */
#include "game/hud/shelf/Daily100RewardData.h"

Daily100RewardData::Daily100RewardData(std::span<const ItemAmountPair> pairs) {
  if (pairs.size() == 1) {
    singleReward = GetRewardStruct(pairs.front());
    return;
  }
  type = RewardDataTypeEnum::Multiple;
  for (const ItemAmountPair& pair : pairs) multipleReward.push_back(GetRewardStruct(pair));
}
