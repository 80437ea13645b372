#include "game/services/monetisation/offers/StarterPacksPanel.h"

#include "engine/device/Purchases.h"
#include "engine/device/StoreButton.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/offers/StarterPackOpen.h"
#include "game/services/monetisation/purchases/ProductExtension.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/shows/BundlePackItems.h"
#include "game/shell/popups/PopupManager.h"

void StarterPackOfferItems::Describe(Description<StarterPackOfferItems>& type) {
  type.Field("AllOfferItems", &StarterPackOfferItems::AllOfferItems)
      .Field("buyButton", &StarterPackOfferItems::buyButton);
}

REGISTER(StarterPacksPanel);

void StarterPacksPanel::Describe(Description<StarterPacksPanel>& type) {
  using Self = StarterPacksPanel;
  type.Base<GamePopup>()
      .Field("OffersObjects", &Self::OffersObjects)
      .Field("OffersItems", &Self::OffersItems)
      .Field("QuantityProvider", &Self::QuantityProvider)
      .Field("timeText", &Self::timeText)
      .Call("OnPurchaseSuccess", &Self::OnPurchaseSuccess)
      .Call("CloseStarterPacksPanel", &Self::CloseStarterPacksPanel);
}

int StarterPacksPanel::GetCurrentOfferID() {
  const int stored = SPrefs::GetInt(DBKeys::StarterPackCurrentSelectedKey);
  if (StarterOffers::Get().Offer(stored)) return stored;
  SPrefs::SetInt(DBKeys::StarterPackCurrentSelectedKey, 1);
  return 1;
}

void StarterPacksPanel::OnStart() {
  StarterPackOpen::SetStarterPackPopupOpen(true);
  if (StarterPackOpen::Instance) StarterPackOpen::Instance->SetButtonState();
  // Hide the countdown below the level from which the offers take turns. A shortcut on the phone's home screen can open
  // this window earlier.
  timeText->Object().Parent()->SetActive(StarterPackOpen::IsUnlocked());
  ShowTime();
  Tween::Every(this, 1, &StarterPacksPanel::ShowTime);
}

void StarterPacksPanel::ShowTime() {
  // If this offer's time is up, show the next one, because the countdown is already that one's. Don't change the offer
  // while the player is paying for it.
  const int current = GetCurrentOfferID();
  if (!isBought && PopupManager->CurrentPopup() == this && StarterOffers::Get().Offer(current) != CurrentOffer)
    OpenOffer(current);
  timeText->SetPlain(StarterPackOpen::TimeLeftText());
}

void StarterPacksPanel::OpenOffer(int n) {
  CurrentOffer = StarterOffers::Get().Offer(n);
  for (int i = 0; i < std::ssize(OffersObjects); ++i) OffersObjects[i]->SetActive(i == n - 1);
  if (CurrentOffer) SetDataAccordingToCurrentOffer(n);
}

void StarterPacksPanel::SetDataAccordingToCurrentOffer(int n) {
  const StarterPackOfferItems& view = OffersItems.at(size_t(n - 1));
  BundlePackItems::Fill(view.AllOfferItems, CurrentOffer->giveRewards());
  currentButton = view.buyButton;
}

void StarterPacksPanel::OnPurchaseSuccess() {
  if (!CurrentOffer) return DebugClass::DebugErrorMessage("Please Fix Current Offer Is null...");
  isBought = true;
  const Purchase purchase = currentButton->LastPurchase();
  QuantityProvider->ProcessPurchaseQuantity(purchase);
  PurchaseDesk::Deliver(purchase, {.shown = {this, &StarterPacksPanel::CloseStarterPacksPanel},
                                   .quantity = QuantityProvider->FilterQuantity(1)});
}
