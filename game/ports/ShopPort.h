#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

class GameObject;
enum class Match3BoosterType;

struct PiggyBankState {
  bool isUnlocked = false;
  int unlockLevel = 0;
  int pot = 0;
  // By the level that was just won; not in the pot yet.
  int addedCoins = 0;
};

// Purchases and offers.
class ShopPort : public Port<ShopPort> {
 public:
  // Whether the purchase store has started and knows its products.
  virtual bool IsStoreReady() const { return false; }
  // How many of a booster one purchase gives; its unlock gives as many.
  virtual int BuyableAmount(Match3BoosterType /*booster*/) const { return kUsualAmount; }

  // Opening a screen of the shop answers whether there is such a screen.
  virtual bool OpenShop() { return false; }
  virtual bool OpenBoosterPurchase(Match3BoosterType /*booster*/) { return false; }
  // For the next attempt at a level, to which it leads.
  virtual bool RecommendBooster(Match3BoosterType /*booster*/) { return false; }
  virtual void SetShopLoadingShown(bool /*shown*/) {}
  virtual void ShowPurchaseFailed() {}
  // Fill an empty place of a popup: with the button of an offer, and with the balances beside a booster shop.
  virtual void ShowLevelOfferButton(GameObject& /*place*/) {}
  virtual void ShowBoosterShopHud(GameObject& /*place*/) {}
  virtual void HideBoosterShopHud() {}
  // What the armed tool does, beside the board.
  virtual void ShowBoosterDescription(Match3BoosterType /*booster*/) {}
  virtual void HideBoosterDescription() {}

  virtual PiggyBankState GetPiggyBank() const { return {}; }
  virtual void IncreasePotAmount() {}
  // The pot that fills, or the piggy bank's popup when it is full; calls back when that is hidden.
  virtual void ShowPiggyBankAfterWin(Callback<> done) { done(); }

 private:
  static constexpr int kUsualAmount = 3;
};
