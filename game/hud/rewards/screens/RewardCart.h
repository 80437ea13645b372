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

// Base of the two carts, CartAnimationPopUp and CartScreen. The cart rolls in with the items, and they jump into slots.
// When the player presses the done button, they fly to the side panel. If there are more items than pictures or slots,
// the rest uses the first ones again.
class RewardCart : public Component {
 public:
  using Pairs = std::vector<ItemAmountPair>;

  static void Describe(Description<RewardCart>& type);

  // Call this before showing the items that were paid. When the first one has landed, the payment is marked as told.
  // The main screen shows all payments again that aren't marked.
  void SetReceipt(Payouts::Receipt paid) { receipt = std::move(paid); }
  // The animation clip "ShopCartEnter" calls this at its end.
  virtual void AfterCartEnterAnimationComplete();
  void HideCart();
  bool IsShowing() const { return showing != nullptr; }

  void OnCreated() override;

 protected:
  // Call this after the cart's object has been activated.
  void RollIn(const Pairs& pairs);
  // Lets an item jump out of the cart into its slot. It starts with the place and size of its picture in the cart.
  void JumpToSlot(ImageTextItem& view, size_t index);
  void ShowSlots(size_t count);

  // Returns the text for an item that has left the cart, such as "30m". In the cart, the pictures only show the number.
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
  // Exists while the cart is on the screen. Until it is deleted, the back key does nothing.
  std::unique_ptr<Tracked> showing;
  bool isLeaving = false;
};
