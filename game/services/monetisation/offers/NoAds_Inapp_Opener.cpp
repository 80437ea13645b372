/*
 * Shows the button for the "no ads" offer while the offer applies, and opens its window. One
 * static test, IsNoAdButtonShow, governs both the button's visibility and the click. The
 * visibility is worked out again on creation, on each enabling and when the user data changes.
 */
#include "game/services/monetisation/offers/NoAds_Inapp_Opener.h"

#include "engine/objects/GameObject.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/offers/NoAdsPopupController.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(NoAds_Inapp_Opener);

void NoAds_Inapp_Opener::Describe(Description<NoAds_Inapp_Opener>& type) {
  using Self = NoAds_Inapp_Opener;
  type.Inject(&Self::popupManager)
      .Field("NoAdsButton", &Self::NoAdsButton)
      .Call("OpenNoAdsInApp", &Self::OpenNoAdsInApp);
}

bool NoAds_Inapp_Opener::IsNoAdButtonShow() {
  return SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) == 0 && SPrefs::GetInt(DBKeys::Level) >= 1 &&
         GlobalVariable::InterStialAdCount() >= 1;
}

void NoAds_Inapp_Opener::OnCreated() {
  // The first instance keeps the static reference. A later one leaves it alone but still updates
  // its own button.
  if (!Instance) Instance = this;
  TurnOnOffAdButton();
  // Every purchase that raises this event also removes the ads, so the button is no longer needed.
  GameDelegates::onAnyPurchase.Add(this, [this] { NoAdsButton->SetActive(false); });
  GameDelegates::onUserDataChaged.Add(this, &NoAds_Inapp_Opener::TurnOnOffAdButton);
}

void NoAds_Inapp_Opener::TurnOnOffAdButton() { NoAdsButton->SetActive(IsNoAdButtonShow()); }

void NoAds_Inapp_Opener::OpenNoAdsInApp() {
  // Tested again, because the answer may have changed since the button was last updated.
  if (IsNoAdButtonShow()) popupManager->Show<NoAdsPopupController>();
}
