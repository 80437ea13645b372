/*
 * Ties the visibility of a canvas to the inherited cart: ShowCart switches it on before the cart
 * rolls in, and OnRolledOut switches it off again.
 */
#include "game/hud/shelf/CartScreen.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/KovrinTextExtensions.h"

REGISTER(CartScreen);

void CartScreen::Describe(Description<CartScreen>& type) {
  type.Base<RewardCart>().Field("m_cartCanvas", &CartScreen::m_cartCanvas);
}

void CartScreen::OnCreated() {
  RewardCart::OnCreated();
  m_cartCanvas->SetActive(false);
}

void CartScreen::ShowCart(const Pairs& pairs) {
  // Without pairs, the canvas stays hidden and no roll starts.
  if (pairs.empty()) return;
  m_cartCanvas->SetActive(true);
  RollIn(pairs);
}

std::string CartScreen::ViewText(const ItemAmountPair& pair) const {
  return KovrinExtensionsMethods::ToFormat(pair.amount);
}

void CartScreen::OnRolledOut() { m_cartCanvas->SetActive(false); }
