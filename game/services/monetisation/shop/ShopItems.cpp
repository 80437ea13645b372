/*
 * Fills the card of a pack that is sold for money and handles its purchase. OnStart subscribes to
 * the buy button and calls SetData, which looks up the button's product and passes its items to
 * the cells. A press arrives at PurchaseInitialized, which shows the loading popup. BuySuccessful
 * and BuyFailed are registered by name in Describe, and deliver the purchase or report the
 * failure.
 */
#include "game/services/monetisation/shop/ShopItems.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Text.h"
#include "game/core/app/SceneNames.h"
#include "game/services/analytics/playdata/TestDocEntryLevelDoc.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/services/monetisation/shows/BundlePackItems.h"

REGISTER(ShopItems);

void ShopItems::Describe(Description<ShopItems>& type) {
  using Self = ShopItems;
  type.Field("m_iapBuyButton", &Self::m_iapBuyButton)
      .Field("m_rewardList", &Self::m_rewardList)
      .Field("m_coinText", &Self::m_coinText)
      .Field("titleText", &Self::titleText)
      .Call("BuySuccessful", &Self::BuySuccessful)
      .Call("BuyFailed", &Self::BuyFailed);
}

void ShopItems::OnStart() {
  m_iapBuyButton->OnBegan.Add(this, &ShopItems::PurchaseInitialized);
  SetData();
}

void ShopItems::SetData() {
  const ShopProduct pack = ShopProduct::Find(m_iapBuyButton->ProductId()).value();
  if (titleText) titleText->SetTerm(pack.title);
  // The overload with a text takes the coins out of the list. A pack of coins and two boosters
  // then needs two cells, and three without the text.
  m_coinText ? BundlePackItems::Fill(*m_coinText, m_rewardList, pack.m_packData)
             : BundlePackItems::Fill(m_rewardList, pack.m_packData);
}

void ShopItems::PurchaseInitialized() {
  ShopLoadingPopUp::SetShown(true);
  if (Scenes::Active().Name() == SceneNames::kLevel)
    TestDocEntryLevelDoc::AddEntryForInAppClickInGameplay(Object().Name());
}

void ShopItems::BuySuccessful() {
  if (Scenes::Active().Name() == SceneNames::kLevel)
    TestDocEntryLevelDoc::AddEntryForInAppBuyInGameplay(Object().Name());
  PurchaseDesk::Deliver(m_iapBuyButton->LastPurchase());
}

void ShopItems::BuyFailed() { ShopPurchaseFailedPopUp::Report(); }
