#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

// The rewards behind a purchase button. It is told whether the purchase succeeded, but does nothing, because the shop
// grants the rewards.
class RewardGiver final : public Component {
 public:
  static void Describe(Description<RewardGiver>& type);

  void SuccessPurchase() {}
  void FailPurchase() {}

  std::vector<ItemAmountPair> totalRewards;
};
