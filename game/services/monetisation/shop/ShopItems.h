#pragma once

#include <vector>

#include "engine/objects/Component.h"

class BundlePackItems;
class StoreButton;
class Text;

// The card of one pack for money. What it holds stands in the catalogue, under its button's product.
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
  // Without it the coins take a cell too.
  Ref<Text> m_coinText;
  Ref<Text> titleText;
};
