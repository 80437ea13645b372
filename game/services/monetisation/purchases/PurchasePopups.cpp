#include "game/services/monetisation/purchases/PurchasePopups.h"

#include "engine/device/System.h"
#include "game/core/globals/Links.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(ShopLoadingPopUp);

void ShopLoadingPopUp::Describe(Description<ShopLoadingPopUp>& type) { type.Base<GamePopup>(); }

void ShopLoadingPopUp::SetShown(bool shown) {
  const Ref<::PopupManager> popups = ::PopupManager::Instance;
  if (!popups) return;
  if (shown) return void(popups->Show<ShopLoadingPopUp>());
  if (popups->IsOpen<ShopLoadingPopUp>()) popups->Hide<ShopLoadingPopUp>();
}

REGISTER(ShopPurchaseFailedPopUp);

void ShopPurchaseFailedPopUp::Describe(Description<ShopPurchaseFailedPopUp>& type) {
  type.Base<GamePopup>().Call("HelpClicked", &ShopPurchaseFailedPopUp::HelpClicked);
}

void ShopPurchaseFailedPopUp::Report() {
  ShopLoadingPopUp::SetShown(false);
  if (::PopupManager::Instance) ::PopupManager::Instance->Show<ShopPurchaseFailedPopUp>();
}

void ShopPurchaseFailedPopUp::HelpClicked() {
  if (IsClosing()) return;
  System::Current().OpenAddress(Links::DiscordLink());
  Close();
}
