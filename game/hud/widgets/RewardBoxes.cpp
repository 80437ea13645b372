/*
 * Pops a box up, holds it and shrinks it again in one tween sequence, which is kept so that a new
 * call or disabling can stop it. The second class fills image and text slots before it starts the
 * same sequence. Its slots have to be hidden before they are filled, because filling only switches
 * slots on.
 */
#include "game/hud/widgets/RewardBoxes.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"

REGISTER(FloatingRewardBox);
REGISTER(FloatingRewardBoxWithRewards);

namespace {

constexpr float kPopSeconds = 0.3f;

}  // namespace

void FloatingRewardBox::Describe(Description<FloatingRewardBox>& type) {
  type.Field("m_rewardBox", &FloatingRewardBox::m_rewardBox)
      .Field("m_visibleTime", &FloatingRewardBox::m_visibleTime)
      .Call("ShowReward", &FloatingRewardBox::ShowReward);
}

void FloatingRewardBox::ShowReward() {
  // Without this, the shrinking part of an earlier call could close the box while the new one is
  // holding it open.
  showing.Kill();
  m_rewardBox->SetLocalAngles({});
  // Grows from whatever size the box has now. With the default visible time the whole sequence
  // lasts 0.3 + 1 + 0.3 = 1.6 seconds.
  showing = Tween::Sequence(this)
                .Append(Tween::Scale(m_rewardBox, 1, kPopSeconds))
                .Interval(m_visibleTime)
                .Append(Tween::Scale(m_rewardBox, 0.0f, kPopSeconds));
}

void FloatingRewardBoxWithRewards::Describe(Description<FloatingRewardBoxWithRewards>& type) {
  type.Base<FloatingRewardBox>().Field("m_imageTextPairs", &FloatingRewardBoxWithRewards::m_imageTextPairs);
}

void FloatingRewardBoxWithRewards::Fill(const std::vector<ImageTextPair>& slots,
                                        std::span<const ItemAmountPair> pairs) {
  // Stops at the shorter list: with 3 slots and 5 items the first 3 items are shown, with 3 slots
  // and 2 items the last slot isn't touched.
  for (size_t i = 0; i < std::min(slots.size(), pairs.size()); ++i) {
    slots[i].SetItemImageAmount(RewardableItemCollection::Standard()->GetItemImage(pairs[i].itemType),
                                pairs[i].AmountDisplayString());
    slots[i].image->Object().SetActive(true);
  }
}

void FloatingRewardBoxWithRewards::Hide(const std::vector<ImageTextPair>& slots) {
  for (const ImageTextPair& slot : slots) slot.image->Object().SetActive(false);
}

void FloatingRewardBoxWithRewards::ShowReward(std::span<const ItemAmountPair> pairs) {
  // Clears slots that an earlier, longer reward left on, as Fill wouldn't switch them off.
  Hide(m_imageTextPairs);
  Fill(m_imageTextPairs, pairs);
  // The class name is needed, since this method hides the one of the base class that takes no
  // arguments.
  FloatingRewardBox::ShowReward();
}
