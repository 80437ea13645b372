/*
 * Draws a reward's picture and amount, and hides both for a bunny, which is a reward of type None.
 */
#include "game/liveops/secrethat/PickPlateItem.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"

REGISTER(PickPlateItem);
REGISTER(PlatAnimScript);

void PickPlateItem::Describe(Description<PickPlateItem>& type) {
  type.Field("itemImg", &PickPlateItem::itemImg)
      .Field("rewardText", &PickPlateItem::rewardText)
      .Field("rewardTextParent", &PickPlateItem::rewardTextParent);
}

void PickPlateItem::SetRewardItem(const ItemAmountPair& reward) {
  collectedReward = reward;
  UpdateItem();
  // Has to follow UpdateItem, which writes the amount, so that a zero is not shown.
  if (reward.amount == 0) rewardText->SetText("");
}

void PickPlateItem::UpdateItem() {
  itemImg->SetSprite(RewardableItemCollection::Standard()->GetItemImage(collectedReward.itemType));
  UpdateAmountText();
  ObjectImgAndCount_OnOff(!IsBunny());
  isSet = true;
}

// Keeps the item type and the picture, so n must count the same kind of item.
void PickPlateItem::AddAmount(int n) {
  collectedReward.amount += n;
  UpdateAmountText();
}

void PickPlateItem::UpdateAmountText() {
  rewardText->SetText(KovrinExtensionsMethods::ToFormat(collectedReward.amount));
}

void PickPlateItem::ObjectImgAndCount_OnOff(bool on) {
  itemImg->Object().SetActive(on);
  rewardText->Object().SetActive(on);
  if (rewardTextParent) rewardTextParent->SetActive(on);
}

// The old reward stays stored, so IsBunny answers for it until the next SetRewardItem. That call
// doesn't activate the object again, so the caller has to.
void PickPlateItem::Clear() {
  isSet = false;
  Object().SetActive(false);
}
