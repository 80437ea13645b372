#pragma once

#include "engine/objects/Callback.h"
#include "game/hud/rewards/screens/RewardCart.h"

// The shopping cart that shows what the player has bought. SidePanelPopUp::MoveItemsInCart shows it.
class CartAnimationPopUp final : public RewardCart {
 public:
  static void Describe(Description<CartAnimationPopUp>& type);

  // Calls `action` 1 second after the player has pressed the done button, or at once if there are no items.
  void ShowCart(const Pairs& pairs, Callback<> action);
  // Shows the cart without a list of items: all its pictures jump out as they are. The cart then leaves by itself,
  // without the done button.
  void ShowCart(Callback<> action);

  void AfterCartEnterAnimationComplete() override;
  void OnDestroyed() override { m_actionHolder(); }

 private:
  void Begin(const Pairs& pairs, Callback<> action, size_t pictures);
  std::string ViewText(const ItemAmountPair& pair) const override { return pair.AmountDisplayString(); }
  void OnViewLanded() override;
  void OnRolledOut() override;

  Ref<GameObject> m_cartItem;
  Callback<> m_actionHolder;
};
