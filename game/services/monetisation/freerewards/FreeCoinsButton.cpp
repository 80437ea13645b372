/*
 * Opens the free coins popup and hands it ShowBadge as a callback, so the badge is worked out
 * again both then and whenever the button is enabled.
 */
#include "game/services/monetisation/freerewards/FreeCoinsButton.h"

#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/freerewards/FreeCoinLogic.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(FreeCoinsButton);

void FreeCoinsButton::Describe(Description<FreeCoinsButton>& type) {
  type.Field("badge", &FreeCoinsButton::badge).Call("Open", &FreeCoinsButton::Open);
}

void FreeCoinsButton::OnStart() {
  Object().SetActive(SPrefs::GetInt(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel);
}

void FreeCoinsButton::Open() {
  PopupManager::Instance->Show("FreeCoinsPopup", {.callback = {this, &FreeCoinsButton::ShowBadge}});
}

void FreeCoinsButton::ShowBadge() {
  // A missing key lights the badge too, even if CanClaimFreeCoin says no.
  badge->SetActive(FreeCoinLogic::CanClaimFreeCoin() || !SPrefs::HasKey(FreeCoinLogic::kKey));
}
