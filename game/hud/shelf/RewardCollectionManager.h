#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

// Three static functions that should show reward animations. They call the manager that was enabled last, which does
// nothing.
class RewardCollectionManager final : public Component {
 public:
  using Pairs = std::vector<ItemAmountPair>;

  static void SingleRewardAnimation(const ItemAmountPair& pair) { SingleRewardObj(pair); }
  static void CartRewardAnimation(const Pairs& pairs) { MultipleRewardCartObj(pairs); }
  static void RibbonScreenRewardAnimation(const Pairs& pairs) { MultipleRewardRibbonScreenObj(pairs); }

  void OnEnabled() override;

 private:
  void CollectReward_SingleReward() {}
  void CollectReward_CartAnimation() {}
  void CollectReward_RibbonScreen() {}

  static inline Callback<const ItemAmountPair&> SingleRewardObj;
  static inline Callback<const Pairs&> MultipleRewardCartObj;
  static inline Callback<const Pairs&> MultipleRewardRibbonScreenObj;
};
