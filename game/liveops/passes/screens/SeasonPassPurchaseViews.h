#pragma once

#include "engine/objects/Component.h"

class StoreButton;
class Text;
struct Purchase;

// The current pass's price as a button inside the panel.
class SeasonPassPurchaseUIPanel final : public Component {
 public:
  static void Describe(Description<SeasonPassPurchaseUIPanel>& type);

  // Shows it while the pass can be bought.
  void SetUI();

  void OnCreated() override;

 private:
  void OnSeasonPassPurchaseSuccessfull(const Purchase& purchase);
  void SeasonPassController_onSeasonPassStateChanged();

  Ref<GameObject> detector;
  Ref<StoreButton> iapButton;
};

// The passes' entry in the shop; it is there while the current one can be bought.
class SeasonPassShopIAPButton final : public Component {
 public:
  static void Describe(Description<SeasonPassShopIAPButton>& type);

  void OnCreated() override;

 private:
  void SetUI();
  void OnButtonClick_ActivatePass();
};
