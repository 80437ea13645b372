#pragma once

#include <vector>

#include "engine/objects/Component.h"

class BundlePackItems;
class StoreButton;
class Text;

// The card of a pack that is sold for money. Shows the items that content/collections/Products.json lists for the
// product of its button.
class ShopItems final : public Component {
 public:
  static void Describe(Description<ShopItems>& type);

  void SetData();
  void PurchaseInitialized();
  void BuySuccessful();
  void BuyFailed();

  void OnStart() override;

 private:
  Ref<StoreButton> m_iapBuyButton;
  std::vector<Ref<BundlePackItems>> m_rewardList;
  // Shows the amount of coins. If this is null, the coins get a cell like the other items.
  Ref<Text> m_coinText;
  Ref<Text> titleText;
};
