/*
 * Shows and hides a panel, and its OK button leads on to the Bundles tab.
 */
#include "game/services/shelf/ShopNotEnoughCoin.h"

#include "engine/objects/GameObject.h"
#include "game/services/monetisation/shop/ShopScreenTabHandler.h"

REGISTER(ShopNotEnoughCoin);

void ShopNotEnoughCoin::Describe(Description<ShopNotEnoughCoin>& type) {
  using Self = ShopNotEnoughCoin;
  type.Field("m_notEnoughPanel", &Self::m_notEnoughPanel)
      .Field("m_tabHandler", &Self::m_tabHandler)
      .Call("ShowPanel", &Self::ShowPanel)
      .Call("OkClicked", &Self::OkClicked)
      .Call("CloseClicked", &Self::CloseClicked);
}

// Doesn't look at the player's coins, so the caller must decide whether the panel is needed.
void ShopNotEnoughCoin::ShowPanel() { m_notEnoughPanel->SetActive(true); }

void ShopNotEnoughCoin::OkClicked() {
  // Hides the panel first, so that it doesn't stay open over the new tab.
  CloseClicked();
  m_tabHandler->ChangeScreen(ShopScreenTabHandler::TabType::Bundles);
}

void ShopNotEnoughCoin::CloseClicked() { m_notEnoughPanel->SetActive(false); }
