/*
 * Answers the calls of the port by passing them on to popups, events, booster data and the piggy
 * bank. The one object it keeps between calls is the coin bar, which the first show spawns and
 * hiding gives up. Calls that open something return whether it opened, or run the caller's
 * callback when there is nothing to wait for.
 */
#include "game/services/monetisation/shop/ShopProvider.h"

#include "engine/objects/GameObject.h"
#include "game/hud/widgets/PiggyBankWinAnimation.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/services/monetisation/boosters/BoosterPurchasePopup.h"
#include "game/services/monetisation/boosters/BoosterRecommendationMainPopup.h"
#include "game/services/monetisation/boosters/BoosterShop_HudScript.h"
#include "game/services/monetisation/boosters/ShowBoosterDesc.h"
#include "game/services/monetisation/offers/PiggyBank.h"
#include "game/services/monetisation/offers/PiggyBankPopUp.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/services/monetisation/shop/Shop_PopUp.h"
#include "game/shell/popups/PopupManager.h"

int ShopProvider::BuyableAmount(Match3BoosterType booster) const {
  return BoosterInfoData::Get().BuyableAmount(booster);
}

bool ShopProvider::OpenShop() { return PopupManager::Instance->Show<Shop_PopUp>(); }

bool ShopProvider::OpenBoosterPurchase(Match3BoosterType booster) { return BoosterPurchasePopup::Open(booster); }

bool ShopProvider::RecommendBooster(Match3BoosterType booster) {
  auto* const advice = PopupManager::Instance->Show<BoosterRecommendationMainPopup>();
  // Show can return null. The booster is set only on a popup that exists, and the caller gets
  // false otherwise.
  if (advice) advice->Init(booster);
  return advice;
}

void ShopProvider::SetShopLoadingShown(bool shown) { ShopLoadingPopUp::SetShown(shown); }

void ShopProvider::ShowPurchaseFailed() { ShopPurchaseFailedPopUp::Report(); }

void ShopProvider::ShowLevelOfferButton(GameObject& place) {
  // An existing child means that the button was already spawned, so repeated calls with the same
  // place add no second one.
  if (place.ChildCount() == 0) GameObject::Spawn("shop/rope-button", &place);
}

void ShopProvider::ShowBoosterShopHud(GameObject& place) {
  if (!coinBar) coinBar = GameObject::Spawn("shop/coin-bar", &place)->Get<BoosterShop_HudScript>();
  coinBar->Init();
  coinBar->Show();
}

void ShopProvider::HideBoosterShopHud() {
  // The field is emptied before Hide is called. A show that comes while the old bar still waits to
  // be destroyed thus spawns a new bar.
  if (const Ref<BoosterShop_HudScript> bar = std::exchange(coinBar, {})) {
    bar->Hide({bar, [bar] { bar->Object().Destroy(); }});
  }
}

void ShopProvider::ShowBoosterDescription(Match3BoosterType booster) {
  ShowBoosterDesc::ShowDescription.Raise(booster);
}

void ShopProvider::HideBoosterDescription() { ShowBoosterDesc::HideDescription.Raise(); }

PiggyBankState ShopProvider::GetPiggyBank() const {
  const PiggyBank bank;
  return {bank.IsUnlocked(), bank.UnlockLevel(), bank.GetCurrentGoldPot(), PiggyBank::AddCoinsCount};
}

void ShopProvider::IncreasePotAmount() { PiggyBank().IncreasePotAmount(); }

void ShopProvider::ShowPiggyBankAfterWin(Callback<> done) {
  const PiggyBank bank;
  // While the bank is locked there is nothing to show, so the caller goes on at once. A full pot
  // opens its own popup instead of the win animation.
  if (!bank.IsUnlocked()) return done();
  if (bank.IsCurrentPotFull()) return void(PopupManager::Instance->Show<PiggyBankPopUp>({.callback = done}));
  PiggyBankWinAnimation* const popup = PopupManager::Instance->Show<PiggyBankWinAnimation>();
  popup ? popup->SetHideAction(done) : done();
}
