#include "game/services/monetisation/purchases/PurchasePopups.h"

#include "engine/device/Purchases.h"
#include "engine/device/System.h"
#include "game/core/globals/Links.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/messages/NoInternetPopUp.h"

REGISTER(ShopLoadingPopUp);

namespace {

constexpr char kCancelledTemplate[] = "ShopPurchaseCancelledPopUp";

// True if the "no internet" window is open. It has told the player why the purchase failed, so no other notice is
// needed.
bool IsReasonTold() {
  const Ref<PopupManager> popups = PopupManager::Instance;
  return popups && popups->IsOpen<NoInternetPopUp>();
}

}  // namespace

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
  const Ref<::PopupManager> popups = ::PopupManager::Instance;
  if (!popups || IsReasonTold()) return;
  popups->Show<ShopPurchaseFailedPopUp>(
      {.templateName = Purchases::Current().WasCancelled() ? kCancelledTemplate : ""});
}

std::optional<std::string_view> ShopPurchaseFailedPopUp::Notice() {
  if (IsReasonTold()) return std::nullopt;
  return Purchases::Current().WasCancelled() ? "shop.cancelled" : "Purchase Failed!";
}

void ShopPurchaseFailedPopUp::HelpClicked() {
  if (IsClosing()) return;
  System::Current().OpenAddress(Links::DiscordLink());
  Close();
}
