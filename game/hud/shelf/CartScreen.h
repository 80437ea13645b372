#pragma once

#include "game/hud/rewards/screens/RewardCart.h"

// A cart that tells nobody when it has left, and shows plain amounts.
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
