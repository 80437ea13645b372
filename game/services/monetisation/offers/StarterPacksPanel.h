#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class BundlePackItems;
class GameObject;
class PurchaseQuantityProvider;
class StoreButton;
class Text;
struct OfferPackData;

// The cells that show one offer's items, and its store button.
struct StarterPackOfferItems {
  static void Describe(Description<StarterPackOfferItems>& type);

  std::vector<Ref<BundlePackItems>> AllOfferItems;
  Ref<StoreButton> buyButton;
};

// Shows and sells the current starter offer.
class StarterPacksPanel final : public GamePopup {
 public:
  static void Describe(Description<StarterPacksPanel>& type);
  static int GetCurrentOfferID();

  void OpenOffer(int n);
  void SetDataAccordingToCurrentOffer(int n);
  void OnPurchaseSuccess();
  void CloseStarterPacksPanel() { Close(); }

  void OnStart() override;
  void OnPopupOpen() override { OpenOffer(GetCurrentOfferID()); }

 private:
  void ShowTime();

  std::vector<Ref<GameObject>> OffersObjects;
  std::vector<StarterPackOfferItems> OffersItems;
  Ref<PurchaseQuantityProvider> QuantityProvider;
  Ref<Text> timeText;
  const OfferPackData* CurrentOffer = nullptr;
  Ref<StoreButton> currentButton;
  bool isBought = false;
};
