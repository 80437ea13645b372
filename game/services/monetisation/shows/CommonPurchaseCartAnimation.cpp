/*
 * Plays the show of bought items with a cart. The generator spawns a cart and calls
 * OnStartAnimation, which stores the rewards and the callback, fills the cells and starts the
 * arrival clip. That clip calls OnPlayAnimation, which runs PlayItems: the items jump to their
 * points, rest, and fly off while the cart leaves. At the end OnAnimationOver hides the show and
 * runs the callback, and the cart destroys itself.
 */
#include "game/services/monetisation/shows/CommonPurchaseCartAnimation.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "engine/ui/Group.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/services/monetisation/shows/BundlePackItems.h"

void CartItemTarget::Describe(Description<CartItemTarget>& type) {
  type.Field("moveType", &CartItemTarget::moveType).Field("transformToMove", &CartItemTarget::transformToMove);
}

REGISTER(CommonPurchaseCartAnimation);

void CommonPurchaseCartAnimation::Describe(Description<CommonPurchaseCartAnimation>& type) {
  using Self = CommonPurchaseCartAnimation;
  type.Field("mainParent", &Self::mainParent)
      .Field("rewardUIs", &Self::rewardUIs)
      .Field("textAlphaAnimationTargets", &Self::textAlphaAnimationTargets)
      .Field("Items", &Self::Items)
      .Field("ItemParticales", &Self::ItemParticales)
      .Field("points", &Self::points)
      .Field("itemJumpPositions", &Self::itemJumpPositions)
      .Field("cartAnimator", &Self::cartAnimator)
      .Field("shopCartInAnimationID", &Self::shopCartInAnimationID)
      .Field("shopCartExitAnimationID", &Self::shopCartExitAnimationID)
      .Call("OnPlayAnimation", &Self::OnPlayAnimation)
      .Call("OnAnimationOver", &Self::OnAnimationOver);
}

float CommonPurchaseCartAnimation::GetRandomValue(float min, float max) { return Random::Range(min, max); }

void CommonPurchaseCartAnimation::OnStartAnimation(const std::vector<ItemAmountPair>& rewards, Callback<> whenOver) {
  mainParent->SetActive(true);
  // Kept as a copy, because PlayItems reads the rewards much later, when the caller's list may be
  // gone.
  toCollectRewards = rewards;
  actionToCallOnAnimationOver = std::move(whenOver);
  BundlePackItems::Fill(rewardUIs, rewards);
  for (size_t i = rewards.size(); i < points.size(); ++i) points[i]->SetActive(false);
  cartAnimator->Play(shopCartInAnimationID);
}

void CommonPurchaseCartAnimation::OnPlayAnimation() { Run(PlayItems()); }

void CommonPurchaseCartAnimation::OnAnimationOver() {
  mainParent->SetActive(false);
  // The callback is taken out before it runs. The clip and PlayItems can both get here, and the
  // later call must not find it again.
  std::exchange(actionToCallOnAnimationOver, {})();
}

Routine CommonPurchaseCartAnimation::PlayItems() {
  // Six items and four rewards give four jumps, and eight rewards give six. The points and
  // particles are read with the same index, so those lists need at least this many entries.
  const size_t count = std::min(Items.size(), toCollectRewards.size());
  for (size_t i = 0; i < count; ++i) {
    const float seconds = GetRandomValue(0.5f, 0.8f);
    Tween::Jump(Items[i], points[i]->Position(), GetRandomValue(0.2f, 1), 1, seconds)
        .SetEase(Ease::InSine)
        .OnComplete(this, [this, i] { ItemParticales[i]->SetActive(true); });
    FadeText(i, 0, 1, seconds);
    // Shorter than a jump, which takes at least 0.5 seconds, so the items follow each other in
    // overlapping jumps.
    co_await Seconds(GetRandomValue(0.1f, 0.2f));
  }
  // The last jump started at least 0.1 seconds ago and takes at most 0.8, so all items rest for
  // about 0.8 seconds or more before the cart leaves.
  co_await Seconds(1.5f);
  cartAnimator->Play(shopCartExitAnimationID);
  Tween lastJump;
  for (size_t i = 0; i < count; ++i) {
    const float seconds = GetRandomValue(0.7f, 0.9f);
    lastJump = Tween::Jump(Items[i], TargetOf(i), 2, 1, seconds).SetEase(Ease::InSine);
    lastJump.OnComplete(this, [this, i] { Items[i]->SetActive(false); });
    Tween::Scale(Items[i], 0.7f, seconds);
    FadeText(i, 1, 0, seconds);
    co_await Seconds(GetRandomValue(0.08f, 0.15f));
  }
  // After the loop this is the jump of the item that started last.
  co_await lastJump;
  // The clip in which the cart leaves normally calls this at its end. Call it here too, because the clip may be longer
  // than the items' flight, and this object is now destroyed.
  OnAnimationOver();
  Object().Destroy();
}

Vec3 CommonPurchaseCartAnimation::TargetOf(size_t item) const {
  // The first entry with the item's type wins. The list must not be empty, because the fallback is
  // its last entry.
  const auto own = std::ranges::find(itemJumpPositions, toCollectRewards[item].itemType, &CartItemTarget::moveType);
  return (own == itemJumpPositions.end() ? itemJumpPositions.back() : *own).transformToMove->Position();
}

void CommonPurchaseCartAnimation::FadeText(size_t item, float from, float to, float seconds) {
  // There may be fewer texts than items. An item without one flies without a fade.
  if (item < textAlphaAnimationTargets.size()) Tween::Fade(textAlphaAnimationTargets[item], to, seconds).From(from);
}

REGISTER(CommonPurchaseCardAnimationGenerator);

void CommonPurchaseCardAnimationGenerator::Describe(Description<CommonPurchaseCardAnimationGenerator>& type) {
  type.Field("cartAnimationsTemplate", &CommonPurchaseCardAnimationGenerator::cartAnimationsTemplate);
}

void CommonPurchaseCardAnimationGenerator::OnPlayAnimations(const std::vector<ItemAmountPair>& rewards,
                                                            Callback<> actionToCallOnAnimationOver) {
  cartAnimationsTemplate->Spawn<CommonPurchaseCartAnimation>(&Object())->OnStartAnimation(
      rewards, std::move(actionToCallOnAnimationOver));
}
