#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

class GameObject;
enum class Match3BoosterType;

struct PiggyBankState {
  bool isUnlocked = false;
  int unlockLevel = 0;
  int pot = 0;
  // How much a won level adds. While the level's success is shown, this is not in `pot` yet.
  int addedCoins = 0;
};

// The shop, its offers and the piggy bank.
class ShopPort : public Port<ShopPort> {
 public:
  // True if the app store can be asked for products. While this port is provided, it always is.
  virtual bool IsStoreReady() const { return false; }
  // Returns how many of a booster the player gets for its price. The gift when it is unlocked has the same size.
  virtual int BuyableAmount(Match3BoosterType /*booster*/) const { return kUsualAmount; }

  // These three return false if the popup could not be opened.
  virtual bool OpenShop() { return false; }
  virtual bool OpenBoosterPurchase(Match3BoosterType /*booster*/) { return false; }
  // Suggests a booster for the next try. Afterwards the popup leads to the level.
  virtual bool RecommendBooster(Match3BoosterType /*booster*/) { return false; }
  virtual void SetShopLoadingShown(bool /*shown*/) {}
  virtual void ShowPurchaseFailed() {}
  // These two add something to a popup. The first adds the button of an offer, the second the player's coins.
  virtual void ShowLevelOfferButton(GameObject& /*place*/) {}
  virtual void ShowBoosterShopHud(GameObject& /*place*/) {}
  virtual void HideBoosterShopHud() {}
  // Explains, beside the board, what the selected tool does.
  virtual void ShowBoosterDescription(Match3BoosterType /*booster*/) {}
  virtual void HideBoosterDescription() {}

  virtual PiggyBankState GetPiggyBank() const { return {}; }
  virtual void IncreasePotAmount() {}
  // Shows how the piggy bank fills, or offers it for sale if it is full. Calls `done` when this has closed, or at once
  // if the player has no piggy bank yet.
  virtual void ShowPiggyBankAfterWin(Callback<> done) { done(); }

 private:
  static constexpr int kUsualAmount = 3;
};
