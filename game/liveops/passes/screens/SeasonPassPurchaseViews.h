#pragma once

#include "engine/objects/Component.h"

class StoreButton;
class Text;
struct Purchase;

// A button in the passes' panel that shows the current pass's price and sells the pass.
class SeasonPassPurchaseUIPanel final : public Component {
 public:
  static void Describe(Description<SeasonPassPurchaseUIPanel>& type);

  // Sets the price. Hides the button if the pass can't be bought now.
  void SetUI();

  void OnCreated() override;

 private:
  void OnSeasonPassPurchaseSuccessfull(const Purchase& purchase);
  void SeasonPassController_onSeasonPassStateChanged();

  Ref<GameObject> detector;
  Ref<StoreButton> iapButton;
};

// The passes' button in the shop. Hidden if the current pass can't be bought now.
class SeasonPassShopIAPButton final : public Component {
 public:
  static void Describe(Description<SeasonPassShopIAPButton>& type);

  void OnCreated() override;

 private:
  void SetUI();
  void OnButtonClick_ActivatePass();
};
