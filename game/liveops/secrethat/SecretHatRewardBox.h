#pragma once

#include <vector>

#include "game/liveops/secrethat/PickPlateItem.h"

class Grid;

// What the run has won so far: a slot for each kind, one in each cell of a grid.
class SecretHatRewardBox final : public Component {
 public:
  static void Describe(Description<SecretHatRewardBox>& type);

  void SetRewardsInRewardBox();
  // The one that holds this kind, else the first free one.
  PickPlateItem& SlotFor(RewardableItemEnum kind) const;

  std::vector<Ref<PickPlateItem>> RewardItemsInBox;

 private:
  void UpdateItemGridLayout(size_t count);

  Ref<Grid> itemGridLayout;
};
