#include "game/services/monetisation/vip/VIPOfferUIPanel.h"

#include "engine/device/StoreButton.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/services/monetisation/shows/BundlePackItems.h"
#include "game/services/monetisation/vip/VIPOfferData.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(VIPOfferUIPanel);

void VIPOfferUIPanel::Describe(Description<VIPOfferUIPanel>& type) {
  using Self = VIPOfferUIPanel;
  type.Field("detector", &Self::detector)
      .Field("panelHintObject", &Self::panelHintObject)
      .Field("buyButton", &Self::buyButton)
      .Field("coinsRewardCountText", &Self::coinsRewardCountText)
      .Field("PurchaseRewardInfos", &Self::PurchaseRewardInfos)
      .Field("DailyRewardInfos", &Self::DailyRewardInfos)
      .Call("OnButtonClick_Help", &Self::OnButtonClick_Help)
      .Call("OnButtonClick_Close", &Self::OnButtonClick_Close)
      .Call("OnButtonClickPurchaseVIPOffer", &Self::OnButtonClickPurchaseVIPOffer)
      .Call("OnVIPOfferPurchaseSuccessfull", &Self::OnVIPOfferPurchaseSuccessfull)
      .Call("OnVIPOfferPurchaseFailed", &Self::OnVIPOfferPurchaseFailed);
}

void VIPOfferUIPanel::OnOpenPopUp(Callback<> whenClosed) {
  const VIPOfferData* const pass = VIPOfferManager::Instance->VipOfferData;
  if (!pass) return whenClosed();
  actionToCallOnClose = std::move(whenClosed);
  buyButton->SetProduct(pass->product);
  BundlePackItems::Fill(*coinsRewardCountText, PurchaseRewardInfos, pass->_onPurchaseRewards());
  BundlePackItems::Fill(DailyRewardInfos, pass->_dailyRewards());
  panelHintObject->SetActive(false);
  detector->SetActive(true);
}

void VIPOfferUIPanel::OnCheckForTodayRewardCollect(Callback<> actionToCallOnAnimationOver) {
  actionToCallOnClose = std::move(actionToCallOnAnimationOver);
  VIPOfferManager::Instance->OpenDailyRewardsInCart({this, &VIPOfferUIPanel::OnTodayRewardCollectionAnimationOver});
}

void VIPOfferUIPanel::OnButtonClick_Help() {
  if (panelHintObject->IsActive()) return;
  panelHintObject->SetActive(true);
  hintInTime = Clock::Unscaled();
  Tween::Scale(panelHintObject, 1.f, kHintSeconds).From(0.f);
}

void VIPOfferUIPanel::OnUpdate() {
  if (!Input::TouchEnded() || !panelHintObject->IsActive() || Clock::Unscaled() - hintInTime <= kHintSeconds) return;
  Tween::Scale(panelHintObject, 0.f, kHintSeconds).OnComplete(this, [this] { panelHintObject->SetActive(false); });
}

void VIPOfferUIPanel::OnClosePopUp() {
  CallCloseAction();
  OnClosePopUp_Only();
}

void VIPOfferUIPanel::OnClosePopUp_Only() { detector->SetActive(false); }

void VIPOfferUIPanel::OnButtonClickPurchaseVIPOffer() {
  DebugClass::DebugNormalMessage("OnButtonClickPurchaseVIPOffer");
}

void VIPOfferUIPanel::OnVIPOfferPurchaseSuccessfull() {
  ToastMessageController::Show("VIP Offer Purchase Successfully!");
  OnClosePopUp_Only();
  PurchaseDesk::Deliver(buyButton->LastPurchase(),
                        {.shown = {this, &VIPOfferUIPanel::CallCloseAction}, .inCart = true});
}

void VIPOfferUIPanel::OnVIPOfferPurchaseFailed() {
  if (buyButton->LastFailure() == PurchaseFailure::BoughtElsewhere) {
    ToastMessageController::Show("Already Purchased!");
    return OnClosePopUp();
  }
  if (const auto notice = ShopPurchaseFailedPopUp::Notice()) ToastMessageController::Show(*notice);
}
