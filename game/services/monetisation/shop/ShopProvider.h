/*
 * Declares a provider that registers itself when it is constructed and then answers the port's
 * calls, mostly by forwarding them to popups and events. The coin bar is its only state, and the
 * two booster HUD methods share it.
 */
#pragma once

#include "engine/objects/Component.h"
#include "game/ports/ShopPort.h"

class BoosterShop_HudScript;
class GameObject;
enum class Match3BoosterType;

// Implements ShopPort, through which lower layers use the shop and its offers.
class ShopProvider final : public Tracked, public ShopPort {
 public:
  ShopProvider() { Provide(this); }

  bool IsStoreReady() const override { return true; }
  int BuyableAmount(Match3BoosterType booster) const override;
  bool OpenShop() override;
  bool OpenBoosterPurchase(Match3BoosterType booster) override;
  bool RecommendBooster(Match3BoosterType booster) override;
  void SetShopLoadingShown(bool shown) override;
  void ShowPurchaseFailed() override;
  void ShowLevelOfferButton(GameObject& place) override;
  void ShowBoosterShopHud(GameObject& place) override;
  void HideBoosterShopHud() override;
  void ShowBoosterDescription(Match3BoosterType booster) override;
  void HideBoosterDescription() override;
  PiggyBankState GetPiggyBank() const override;
  void IncreasePotAmount() override;
  void ShowPiggyBankAfterWin(Callback<> done) override;

 private:
  // Empty until the first show and again after each hide. Repeated shows in between reuse this
  // bar.
  Ref<BoosterShop_HudScript> coinBar;
};
