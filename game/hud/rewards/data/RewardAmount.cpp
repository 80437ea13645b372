#include "game/hud/rewards/data/RewardAmount.h"

#include "engine/ui/Terms.h"
#include "game/shell/helpers/ItemAmountPair.h"

std::string RewardAmount(const ItemAmountPair& pair) {
  const bool isInHours = RewardDataType::IsInifiniteType(pair.itemType) && pair.amount > 0 && pair.amount % 60 == 0;
  return isInHours ? std::string(Terms::Get("time.hours", {pair.amount / 60})) : pair.AmountDisplayString();
}
