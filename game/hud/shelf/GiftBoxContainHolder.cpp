/*
 * Fills the slots of a gift box, shows the box and, on request, hides it again after kGiftSeconds.
 * The overload with a position places the box, resets its scale and then hands over to the other
 * one.
 */
#include "game/hud/shelf/GiftBoxContainHolder.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/hud/widgets/RewardBoxes.h"

REGISTER(GiftBoxContainHolder);

namespace {

constexpr float kGiftSeconds = 2;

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
  FloatingRewardBoxWithRewards::Fill(m_imageTextPair, pairs);
  m_mainBox->SetActive(true);
  // A timer from an earlier call would otherwise hide the box that was just shown, even if this
  // call doesn't want it hidden.
  hiding.Kill();
  if (autoHide) hiding = Tween::After(this, kGiftSeconds, &GiftBoxContainHolder::HideGiftRewardContainer).SetScaled();
}

// A timer that is still pending keeps running after an early call, and then merely hides the box a
// second time.
void GiftBoxContainHolder::HideGiftRewardContainer() {
  m_mainBox->SetActive(false);
  FloatingRewardBoxWithRewards::Hide(m_imageTextPair);
}
