#include "game/hud/rewards/screens/CartAnimationPopUp.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(CartAnimationPopUp);

namespace {

constexpr size_t kManyItems = 4;
constexpr float kScaleOfFew = 1.5f;
constexpr float kBeforeLeaving = 1;

}  // namespace

void CartAnimationPopUp::Describe(Description<CartAnimationPopUp>& type) {
  type.Base<RewardCart>().Field("m_cartItem", &CartAnimationPopUp::m_cartItem);
}

void CartAnimationPopUp::ShowCart(const Pairs& pairs, Callback<> action) {
  if (pairs.empty()) return action();
  Begin(pairs, std::move(action), pairs.size());
}

void CartAnimationPopUp::ShowCart(Callback<> action) {
  Begin({}, std::move(action), m_rewardImages.size());
  ShowSlots(m_rewardImages.size());
  for (const Ref<ImageTextItem>& picture : m_rewardImages) picture->Object().SetActive(true);
}

void CartAnimationPopUp::Begin(const Pairs& pairs, Callback<> action, size_t pictures) {
  m_actionHolder = std::move(action);
  m_cartItem->SetActive(true);
  for (const Ref<ImageTextItem>& picture : m_rewardImages)
    picture->Object().SetLocalScale(pictures < kManyItems ? kScaleOfFew : 1);
  RollIn(pairs);
}

void CartAnimationPopUp::AfterCartEnterAnimationComplete() {
  if (!m_cartItemsContainer.empty()) return RewardCart::AfterCartEnterAnimationComplete();
  for (size_t i = 0; i < m_rewardImages.size(); ++i) {
    JumpToSlot(*m_rewardImages[i]->Object().Copy(m_imageParent).Get<ImageTextItem>(), i);
  }
}

void CartAnimationPopUp::OnViewLanded() {
  if (!m_cartItemsContainer.empty()) return RewardCart::OnViewLanded();
  Tween::After(this, kBeforeLeaving, &CartAnimationPopUp::HideCart);
}

void CartAnimationPopUp::OnRolledOut() {
  m_cartItem->SetActive(false);
  std::exchange(m_actionHolder, {})();
}
