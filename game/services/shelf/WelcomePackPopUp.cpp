/*
 * Handles the results of a popup's store button: a success passes the button's last purchase to
 * PurchaseDesk, and a failure is only logged.
 */
#include "game/services/shelf/WelcomePackPopUp.h"

#include "engine/device/StoreButton.h"
#include "game/core/services/DebugClass.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"

REGISTER(WelcomePackPopUp);

void WelcomePackPopUp::Describe(Description<WelcomePackPopUp>& type) {
  using Self = WelcomePackPopUp;
  type.Base<GamePopup>()
      .Field("buyButton", &Self::buyButton)
      .Call("PurchaseSuccesssful", &Self::PurchaseSuccesssful)
      .Call("PurchaseFail", &Self::PurchaseFail);
}

// Takes the purchase from the button, which must already have recorded it.
void WelcomePackPopUp::PurchaseSuccesssful() { PurchaseDesk::Deliver(buyButton->LastPurchase()); }

void WelcomePackPopUp::PurchaseFail() { DebugClass::DebugErrorMessage("Purchase failed: ", buyButton->ProductId()); }
