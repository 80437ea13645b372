#pragma once

#include "engine/objects/Component.h"

struct ConfigPackData;

// Coins for money. Its offers are those of the main shop, which also delivers them.
class ShopPopup2 final : public Component {
 public:
  static void Describe(Description<ShopPopup2>& type);

  void OpenPopup();
  void TouchClose();
  bool IsShown() const;
  // For a pack of the tray game's own items.
  void BuyPackSuccess(const ConfigPackData& pack);

 private:
  Ref<GameObject> popup;
};
