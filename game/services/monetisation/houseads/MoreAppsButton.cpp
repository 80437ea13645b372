/*
 * Leads to the popup with the other games. The level and the connection are checked whenever the
 * button is enabled, and the connection again on a press, since it may have been lost in between.
 */
#include "game/services/monetisation/houseads/MoreAppsButton.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/analytics/reports/GameanalyticsEvents.h"
#include "game/services/monetisation/houseads/MoreAppsPopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(MoreAppsButton);

void MoreAppsButton::Describe(Description<MoreAppsButton>& type) {
  type.Field("popup", &MoreAppsButton::popup).Call("OnMoreAppButtonClick", &MoreAppsButton::OnMoreAppButtonClick);
}

void MoreAppsButton::OnEnabled() {
  const bool isShown =
      SPrefs::GetInt(DBKeys::Level) > DBKeys::MoreAppsVisibleAfterThisLevel && InternetChecker::IsConnectedtoInternet();
  // Only the children are switched. This object stays active, so OnEnabled can repeat the check
  // later.
  for (GameObject* const part : Object().Children()) part->SetActive(isShown);
}

void MoreAppsButton::OnMoreAppButtonClick() {
  // Logging and hiding the banner come before the connection check, so they happen offline too.
  GameanalyticsEvents::OnLogMoreAppButtonClickEvent(popup);
  GameUtilities::HideBannerAD();
  if (!InternetChecker::IsConnectedtoInternet()) return InternetChecker::OnPopupWanted.Raise(true);
  PopupManager::Instance->Show<MoreAppsPopup>();
}
