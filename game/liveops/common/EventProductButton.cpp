/*
 * Connects the StoreButton on the same object to the PurchaseDesk once, on creation, and keeps no
 * state of its own.
 */
#include "game/liveops/common/EventProductButton.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"

REGISTER(EventProductButton);

void EventProductButton::OnCreated() {
  Object().Get<StoreButton>()->OnPurchased.Add(this, [](const Purchase& purchase) { PurchaseDesk::Deliver(purchase); });
}
