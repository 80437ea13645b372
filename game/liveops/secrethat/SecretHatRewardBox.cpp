#include "game/liveops/secrethat/SecretHatRewardBox.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Grid.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"

REGISTER(SecretHatRewardBox);

void SecretHatRewardBox::Describe(Description<SecretHatRewardBox>& type) {
  type.Field("RewardItemsInBox", &SecretHatRewardBox::RewardItemsInBox)
      .Field("itemGridLayout", &SecretHatRewardBox::itemGridLayout);
}

void SecretHatRewardBox::SetRewardsInRewardBox() {
  const std::vector<ItemAmountPair>& won = SecretHatRewardGenerator::Instance->GetWonRewardList();
  for (size_t i = 0; i < RewardItemsInBox.size(); ++i) {
    PickPlateItem& slot = *RewardItemsInBox[i];
    if (i >= won.size()) {
      slot.Clear();
      continue;
    }
    slot.Object().SetActive(true);
    slot.SetRewardItem(won[i]);
  }
  UpdateItemGridLayout(won.size());
}

PickPlateItem& SecretHatRewardBox::SlotFor(RewardableItemEnum kind) const {
  for (const Ref<PickPlateItem>& slot : RewardItemsInBox) {
    if (!slot->isSet || slot->collectedReward.itemType == kind) return *slot;
  }
  return *RewardItemsInBox.front();
}

void SecretHatRewardBox::UpdateItemGridLayout(size_t count) {
  constexpr size_t kCrowded = 16;
  itemGridLayout->SetCell(count < kCrowded ? Vec2(95, 95) : Vec2(87, 87));
  itemGridLayout->SetSpacing(count < kCrowded ? Vec2(10, 10) : Vec2(7, 5));
}
