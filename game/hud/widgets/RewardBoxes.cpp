#include "game/hud/widgets/RewardBoxes.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"

REGISTER(GiftBoxContainHolder);
REGISTER(FloatingRewardBox);
REGISTER(FloatingRewardBoxWithRewards);

namespace {

constexpr float kGiftSeconds = 2;
constexpr float kPopSeconds = 0.3f;

void Fill(const std::vector<ImageTextPair>& slots, std::span<const ItemAmountPair> pairs) {
  for (size_t i = 0; i < std::min(slots.size(), pairs.size()); ++i) {
    slots[i].SetItemImageAmount(RewardableItemCollection::Standard()->GetItemImage(pairs[i].itemType),
                                pairs[i].AmountDisplayString());
    slots[i].image->Object().SetActive(true);
  }
}

void Hide(const std::vector<ImageTextPair>& slots) {
  for (const ImageTextPair& slot : slots) slot.image->Object().SetActive(false);
}

}  // namespace

void GiftBoxContainHolder::Describe(Description<GiftBoxContainHolder>& type) {
  type.Field("m_mainBox", &GiftBoxContainHolder::m_mainBox)
      .Field("m_imageTextPair", &GiftBoxContainHolder::m_imageTextPair)
      .Call("HideGiftRewardContainer", &GiftBoxContainHolder::HideGiftRewardContainer);
}

void GiftBoxContainHolder::ShowGiftRewardContainer(std::span<const ItemAmountPair> pairs, Vec3 position,
                                                   bool autoHide) {
  m_mainBox->SetPosition(position);
  m_mainBox->SetLocalScale(1);
  ShowGiftRewardContainer(pairs, autoHide);
}

void GiftBoxContainHolder::ShowGiftRewardContainer(std::span<const ItemAmountPair> pairs, bool autoHide) {
  Fill(m_imageTextPair, pairs);
  m_mainBox->SetActive(true);
  hiding.Kill();
  if (autoHide) hiding = Tween::After(this, kGiftSeconds, &GiftBoxContainHolder::HideGiftRewardContainer).SetScaled();
}

void GiftBoxContainHolder::HideGiftRewardContainer() {
  m_mainBox->SetActive(false);
  Hide(m_imageTextPair);
}

void FloatingRewardBox::Describe(Description<FloatingRewardBox>& type) {
  type.Field("m_rewardBox", &FloatingRewardBox::m_rewardBox)
      .Field("m_visibleTime", &FloatingRewardBox::m_visibleTime)
      .Call("ShowReward", &FloatingRewardBox::ShowReward);
}

void FloatingRewardBox::ShowReward() {
  showing.Kill();
  m_rewardBox->SetLocalAngles({});
  showing = Tween::Sequence(this)
                .Append(Tween::Scale(m_rewardBox, 1, kPopSeconds))
                .Interval(m_visibleTime)
                .Append(Tween::Scale(m_rewardBox, 0.0f, kPopSeconds));
}

void FloatingRewardBoxWithRewards::Describe(Description<FloatingRewardBoxWithRewards>& type) {
  type.Base<FloatingRewardBox>().Field("m_imageTextPairs", &FloatingRewardBoxWithRewards::m_imageTextPairs);
}

void FloatingRewardBoxWithRewards::ShowReward(std::span<const ItemAmountPair> pairs) {
  Hide(m_imageTextPairs);
  Fill(m_imageTextPairs, pairs);
  FloatingRewardBox::ShowReward();
}
