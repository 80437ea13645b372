/*
 * Offers the removal of ads in a window and tracks whether that window may still open by itself.
 * OnCreated sets the auto-open flag from the player's level and the stored purchase, and OpenPopup
 * clears it. A successful purchase is delivered first, then the window closes.
 */
#include "game/services/monetisation/offers/NoAdsPopupController.h"

#include "engine/device/StoreButton.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

bool AreAdsRemoved() { return SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) != 0; }

}  // namespace

REGISTER(NoAdsPopupController);

void NoAdsPopupController::Describe(Description<NoAdsPopupController>& type) {
  using Self = NoAdsPopupController;
  type.Base<GamePopup>()
      .Field("NoAdsBtn", &Self::NoAdsBtn)
      .Field("buyButton", &Self::buyButton)
      .Call("OpenPopup", &Self::OpenPopup)
      .Call("PurchaseSucess", &Self::PurchaseSucess);
}

bool NoAdsPopupController::IsUnlocked() { return SPrefs::GetInt(DBKeys::Level) >= UnlockedLevel && !AreAdsRemoved(); }

// The purchase is read again here, because it may have been made after OnCreated set the flag.
bool NoAdsPopupController::HasAutoOpen() { return !AreAdsRemoved() && IsAutoOpenActive; }

void NoAdsPopupController::OnCreated() {
  instance = this;
  IsAutoOpenActive = IsUnlocked();
}

void NoAdsPopupController::OnStart() {
  if (NoAdsBtn) NoAdsBtn->SetActive(IsUnlocked());
}

void NoAdsPopupController::OpenPopup() {
  // Any opening uses up the automatic one, even if the ads are already removed.
  IsAutoOpenActive = false;
  if (AreAdsRemoved()) ToastMessageController::Show("Already Purchased!");
}

void NoAdsPopupController::ClosePopup(float delay) {
  Tween::After(this, delay, [this] { Close(); });
}

void NoAdsPopupController::PurchaseSucess() {
  // Delivered before the half-second wait, so the goods don't depend on the delayed close.
  PurchaseDesk::Deliver(buyButton->LastPurchase());
  ClosePopup(0.5f);
}
