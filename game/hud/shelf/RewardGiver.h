#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

// Holds the rewards behind a purchase button. SuccessPurchase and FailPurchase do nothing, because the shop grants the
// rewards.
class RewardGiver final : public Component {
 public:
  static void Describe(Description<RewardGiver>& type);

  void SuccessPurchase() {}
  void FailPurchase() {}

  std::vector<ItemAmountPair> totalRewards;
};
