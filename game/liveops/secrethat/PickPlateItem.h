#pragma once

#include "engine/objects/Component.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;

// Shows one reward: on a plate, in the box with the prizes, or on its way from the plate to the box.
class PickPlateItem final : public Component {
 public:
  static void Describe(Description<PickPlateItem>& type);

  bool IsBunny() const { return collectedReward.itemType == RewardableItemEnum::None; }
  void SetRewardItem(const ItemAmountPair& reward);
  void UpdateItem();
  void AddAmount(int n);
  void UpdateAmountText();
  void ObjectImgAndCount_OnOff(bool on);
  // Hides this item. It can then show another reward.
  void Clear();

  bool isSet = false;
  ItemAmountPair collectedReward{RewardableItemEnum::None, 0};

 private:
  Ref<Image> itemImg;
  Ref<Text> rewardText;
  Ref<GameObject> rewardTextParent;
};

// Has no function. It only marks the game object of a plate.
class PlatAnimScript final : public Component {};
