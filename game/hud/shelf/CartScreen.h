#pragma once

#include "game/hud/rewards/screens/RewardCart.h"

// Like CartAnimationPopUp, but without a callback at the end. Items always show only a number: "30" instead of "30m".
class CartScreen final : public RewardCart {
 public:
  static void Describe(Description<CartScreen>& type);

  void ShowCart(const Pairs& pairs);

  void OnCreated() override;

 private:
  std::string ViewText(const ItemAmountPair& pair) const override;
  void OnRolledOut() override;

  Ref<GameObject> m_cartCanvas;
};
