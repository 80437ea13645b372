#pragma once

#include "game/ports/Port.h"

enum class Match3BoosterType;

// Purchases and offers.
class ShopPort : public Port<ShopPort> {
 public:
  virtual void OpenCurrentStarterPack() {}
  virtual bool IsStarterPackUnlocked() const { return false; }
  // Whether the purchase store has started and knows its products.
  virtual bool IsStoreReady() const { return false; }
  // How many of a booster one purchase gives; its unlock gives as many.
  virtual int BuyableAmount(Match3BoosterType /*booster*/) const { return kUsualAmount; }

 private:
  static constexpr int kUsualAmount = 3;
};
