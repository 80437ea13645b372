#pragma once

#include "engine/objects/Component.h"

struct ConfigPackData;

// Sells coins for real money. The offers are those of the main shop, which also gives the player the coins.
class ShopPopup2 final : public Component {
 public:
  static void Describe(Description<ShopPopup2>& type);

  void OpenPopup();
  void TouchClose();
  bool IsShown() const;
  // Adds a pack of the tray game's own items to the player's stock.
  void BuyPackSuccess(const ConfigPackData& pack);

 private:
  Ref<GameObject> popup;
};
