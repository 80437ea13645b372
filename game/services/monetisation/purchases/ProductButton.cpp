#include "game/services/monetisation/purchases/ProductButton.h"

#include "engine/device/Purchases.h"
#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "game/services/monetisation/purchases/IapAnalyticEvents.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/purchases/ShopProduct.h"

REGISTER(ProductButton);

void ProductButton::Describe(Description<ProductButton>& type) {
  type.Field("grantsItself", &ProductButton::grantsItself);
}

void ProductButton::OnStart() {
  StoreButton* const button = Object().Get<StoreButton>();
  if (!button) return;
  if (const auto product = ShopProduct::Find(button->ProductId())) {
    Object().GetOrAdd<IapAnalyticEvents>().inAppItemId = product->inAppItemId;
  }
  if (grantsItself)
    button->OnPurchased.Add(this, [](const Purchase& purchase) { PurchaseDesk::NoteGranted(purchase); });
}
