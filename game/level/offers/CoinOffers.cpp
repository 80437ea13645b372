/*
 * Opens the shop for players short of coins, with a popup as the fallback, and writes the cloud
 * save only when the account port allows it.
 */
#include "game/level/offers/CoinOffers.h"

#include "game/level/offers/NotEnoughCoinPopUp.h"
#include "game/ports/AccountPort.h"
#include "game/ports/ShopPort.h"
#include "game/shell/popups/PopupManager.h"

void CoinOffers::OpenShop(PopupManager& popups) {
  if (!ShopPort::Get().OpenShop()) popups.Show<NotEnoughCoinPopUp>();
}

void CoinOffers::SaveToCloud() {
  if (AccountPort::Get().CanWriteToServer()) AccountPort::Get().WriteGlobalDataToServer({});
}
