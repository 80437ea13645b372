#pragma once

#include "engine/objects/Callback.h"
#include "game/hud/rewards/screens/RewardCart.h"

// The shop cart, in which bought items arrive. It stands in the scene; SidePanelPopUp shows it.
class CartAnimationPopUp final : public RewardCart {
 public:
  static void Describe(Description<CartAnimationPopUp>& type);

  // The action runs 1 s after the done button; without items, at once.
  void ShowCart(const Pairs& pairs, Callback<> action);
  // With the pictures as they are; it leaves by itself.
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
