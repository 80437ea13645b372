#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/payouts/Payouts.h"

class Animator;
class Button;
class ImageTextItem;
class Rect;
class Template;
struct RewardableItemCollection;

// What both carts share: goods roll in, jump out into slots, and go to the side panel at the done button. Items beyond
// the last picture or slot begin at the first again.
class RewardCart : public Component {
 public:
  using Pairs = std::vector<ItemAmountPair>;

  static void Describe(Description<RewardCart>& type);

  // The player is told of this payment as soon as something has landed.
  void SetReceipt(Payouts::Receipt paid) { receipt = std::move(paid); }
  // An event at the end of "ShopCartEnter".
  virtual void AfterCartEnterAnimationComplete();
  void HideCart();
  bool IsShowing() const { return showing != nullptr; }

  void OnCreated() override;

 protected:
  // The cart's object is active by now.
  void RollIn(const Pairs& pairs);
  // From the place and the scale of its picture in the cart.
  void JumpToSlot(ImageTextItem& view, size_t index);
  void ShowSlots(size_t count);

  // In the cart itself stand plain amounts.
  virtual std::string ViewText(const ItemAmountPair& pair) const = 0;
  virtual void OnViewLanded();
  virtual void OnRolledOut() = 0;

  std::vector<Ref<ImageTextItem>> m_rewardImages;
  Ref<GameObject> m_imageParent;
  Pairs m_cartItemsContainer;
  std::vector<Ref<ImageTextItem>> m_movablePrefs;

 private:
  Ref<Animator> m_cartAnimator;
  std::vector<Ref<Rect>> m_rewardMovePositions;
  Ref<Button> m_doneButton;
  std::shared_ptr<const Template> m_movableItem;
  std::shared_ptr<RewardableItemCollection> m_imageCollection;
  Payouts::Receipt receipt;
  // Lives as long as the cart is on the screen, which the back key doesn't pass.
  std::unique_ptr<Tracked> showing;
  bool isLeaving = false;
};
