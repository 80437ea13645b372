/*
 * Offers the pass in two places: a panel button that sells it directly through the store, and a
 * shop button that passes the tap on to the controller. Both ask CanPurchaseSeasonPass whether
 * they may be visible, and both listen to onSeasonPassStateChanged from their creation on.
 */
#include "game/liveops/passes/screens/SeasonPassPurchaseViews.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/monetisation/purchases/IapAnalyticEvents.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/purchases/ShopProduct.h"

REGISTER(SeasonPassPurchaseUIPanel);
REGISTER(SeasonPassShopIAPButton);

void SeasonPassPurchaseUIPanel::Describe(Description<SeasonPassPurchaseUIPanel>& type) {
  using Self = SeasonPassPurchaseUIPanel;
  type.Field("detector", &Self::detector).Field("iapButton", &Self::iapButton);
}

void SeasonPassPurchaseUIPanel::OnCreated() {
  using Self = SeasonPassPurchaseUIPanel;
  iapButton->OnPurchased.Add(this, &Self::OnSeasonPassPurchaseSuccessfull);
  const auto hide = [this](PurchaseFailure) {
    Log::Warning("Season pass purchase failed.");
    // After a failure the offer stays hidden until SetUI runs again, because the state handler
    // below can only hide it.
    detector->SetActive(false);
  };
  iapButton->OnFailed.Add(this, hide);
  SeasonPassController::onSeasonPassStateChanged.Add(this, &Self::SeasonPassController_onSeasonPassStateChanged);
}

void SeasonPassPurchaseUIPanel::SetUI() {
  const SeasonPassController& passes = *SeasonPassController::instance;
  iapButton->SetProduct(passes.CurrentPassData().product);
  // SetProduct has to come first, since ProductId is read back from the button. The product must
  // also be known to ShopProduct, because the result of Find is used directly.
  iapButton->Object().Get<IapAnalyticEvents>()->inAppItemId = ShopProduct::Find(iapButton->ProductId())->inAppItemId;
  detector->SetActive(passes.CanPurchaseSeasonPass());
}

void SeasonPassPurchaseUIPanel::OnSeasonPassPurchaseSuccessfull(const Purchase& purchase) {
  PurchaseDesk::Deliver(purchase);
}

void SeasonPassPurchaseUIPanel::SeasonPassController_onSeasonPassStateChanged() {
  if (!SeasonPassController::instance->CanPurchaseSeasonPass()) detector->SetActive(false);
}

void SeasonPassShopIAPButton::Describe(Description<SeasonPassShopIAPButton>& type) {
  type.Call("OnButtonClick_ActivatePass", &SeasonPassShopIAPButton::OnButtonClick_ActivatePass);
}

void SeasonPassShopIAPButton::OnCreated() {
  // Uses Add and not AddWhileEnabled, because SetUI switches off this very object. It must still
  // hear the change that makes the pass available again.
  SeasonPassController::onSeasonPassStateChanged.Add(this, &SeasonPassShopIAPButton::SetUI);
  // There may be no controller yet when the button is created. SetUI then hides the button until a
  // state change finds a controller and a pass that can be bought.
  if (SeasonPassController::instance) SeasonPassController::instance->seasonPassShopIAPPurchaseButton = &Object();
  SetUI();
}

void SeasonPassShopIAPButton::SetUI() {
  Object().SetActive(SeasonPassController::instance && SeasonPassController::instance->CanPurchaseSeasonPass());
}

void SeasonPassShopIAPButton::OnButtonClick_ActivatePass() {
  SeasonPassController::instance->OnSeasonPassPurchaseButtonClick();
}
