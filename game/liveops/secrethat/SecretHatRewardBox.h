#pragma once

#include <vector>

#include "game/liveops/secrethat/PickPlateItem.h"

class Grid;

// Shows the prizes that the run has won so far. Each kind of item has one slot in the grid.
class SecretHatRewardBox final : public Component {
 public:
  static void Describe(Description<SecretHatRewardBox>& type);

  void SetRewardsInRewardBox();
  // Returns the slot that shows this kind of item. If there is none, returns the first free slot.
  PickPlateItem& SlotFor(RewardableItemEnum kind) const;

  std::vector<Ref<PickPlateItem>> RewardItemsInBox;

 private:
  void UpdateItemGridLayout(size_t count);

  Ref<Grid> itemGridLayout;
};
