#include "game/services/monetisation/purchases/IAP_PurchaseCallbacks.h"

#include "engine/device/StoreButton.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/messages/NoInternetPopUp.h"

REGISTER(IAP_PurchaseCallbacks);

void IAP_PurchaseCallbacks::Describe(Description<IAP_PurchaseCallbacks>& type) {
  using Self = IAP_PurchaseCallbacks;
  type.Inject(&Self::_PopupManager)
      .Field("Android_IAPs", &Self::Android_IAPs)
      .Field("IOS_IAPs", &Self::IOS_IAPs)
      .Call("ShowLoading", &Self::ShowLoading)
      .Call("HideLoading", &Self::HideLoading)
      .Call("PurchaseFail", &Self::PurchaseFail)
      .Call("CheckInternet", &Self::CheckInternet)
      .Call("FirebaseClickEvent", &Self::FirebaseClickEvent)
      .Call("FirebasePurchaseSuccessEvent", &Self::FirebasePurchaseSuccessEvent);
}

void IAP_PurchaseCallbacks::OnEnabled() { Tween::After(this, kSwitchDelay, &IAP_PurchaseCallbacks::OnStart); }

void IAP_PurchaseCallbacks::OnStart() { SetIAPBtns(Device::Current().platform); }

// Closes the loader. Otherwise it would stay open, because the store's answer no longer reaches this component.
void IAP_PurchaseCallbacks::OnDestroyed() {
  if (awaitsAnswer) HideLoading();
}

void IAP_PurchaseCallbacks::SetIAPBtns(Platform platform) {
  const Buttons& own = platform == Platform::IOS ? IOS_IAPs : Android_IAPs;
  for (const Buttons* const buttons : {&Android_IAPs, &IOS_IAPs}) {
    for (const Ref<StoreButton>& button : *buttons) {
      if (button) button->SetEnabled(std::ranges::find(own, button) != own.end());
    }
  }
}

void IAP_PurchaseCallbacks::ShowLoading() {
  awaitsAnswer = true;
  if (InternetChecker::IsConnectedtoInternet()) return ShopLoadingPopUp::SetShown(true);
  _PopupManager->Show<NoInternetPopUp>();
}

void IAP_PurchaseCallbacks::HideLoading() {
  awaitsAnswer = false;
  ShopLoadingPopUp::SetShown(false);
}

void IAP_PurchaseCallbacks::PurchaseFail() {
  const StoreButton* const button = Object().Get<StoreButton>();
  if (button && button->LastFailure() == PurchaseFailure::BoughtElsewhere) {
    HideLoading();
    return ToastMessageController::Show("Already Purchased!");
  }
  awaitsAnswer = false;
  ShopPurchaseFailedPopUp::Report();
}

void IAP_PurchaseCallbacks::CheckInternet() { InternetChecker::IsConnectedtoInternet(); }
