#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

// What a purchase button stands for. It hears how the purchase ends, and leaves granting to the shop.
class RewardGiver final : public Component {
 public:
  static void Describe(Description<RewardGiver>& type);

  void SuccessPurchase() {}
  void FailPurchase() {}

  std::vector<ItemAmountPair> totalRewards;
};
