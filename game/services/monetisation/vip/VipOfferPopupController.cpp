#include "game/services/monetisation/vip/VipOfferPopupController.h"

#include "engine/device/StoreButton.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/shows/BundlePackItems.h"
#include "game/services/monetisation/vip/VIPOfferData.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(VipOfferPopupController);

void VipOfferPopupController::Describe(Description<VipOfferPopupController>& type) {
  using Self = VipOfferPopupController;
  type.Base<GamePopup>()
      .Field("buyButton", &Self::buyButton)
      .Field("InfoPop", &Self::InfoPop)
      .Field("TimerInPopup", &Self::TimerInPopup)
      .Field("TimerText", &Self::TimerText)
      .Field("coinsText", &Self::coinsText)
      .Field("purchaseCells", &Self::purchaseCells)
      .Field("dailyCells", &Self::dailyCells)
      .Call("OpenPopup", &Self::OpenPopup)
      .Call("ClosePopup", &Self::ClosePopup)
      .Call("PurchaseSucess", &Self::PurchaseSucess)
      .Call("InfoButtonClick", &Self::InfoButtonClick);
}

void VipOfferPopupController::OnStart() {
  const VIPOfferData& offer = VipOffers::Get().offerData;
  BundlePackItems::Fill(*coinsText, purchaseCells, offer._onPurchaseRewards());
  BundlePackItems::Fill(dailyCells, offer._dailyRewards());
  Initilization();
  ActivateTimer();
  const bool isVip = SPrefs::GetBool(DBKeys::IsVIP);
  buyButton->Object().SetActive(!isVip);
  TimerInPopup->SetActive(isVip);
  Vip::PushPlayerRecord();
  if (CheckDailyRewardClaimAvailable()) Claim();
}

void VipOfferPopupController::ActivateTimer() {
  countdown.Kill();
  if (ShowTime(TimerText)) countdown = Tween::After(this, 1, &VipOfferPopupController::ActivateTimer);
}

void VipOfferPopupController::OpenPopup() {
  if (!IsOnlineElseToast() || !ServerClockPort::Get().IsClockMatching()) return;
  if (CheckDailyRewardClaimAvailable()) return Claim();
  if (SPrefs::GetBool(DBKeys::IsVIP)) ToastMessageController::Show("Already Purchased!");
  Vip::PushPlayerRecord();
}

void VipOfferPopupController::ClosePopup() { IsInfoActive ? SetInfoOpen(false) : Close(); }

void VipOfferPopupController::PurchaseSucess() {
  PurchaseDesk::Deliver(buyButton->LastPurchase(), {.shown = {this, [this] { Close(); }}});
}

// Closes the info bubble when the finger is lifted, not when it touches the screen. Otherwise a slow tap on the info
// button would close the bubble and open it again.
void VipOfferPopupController::OnUpdate() {
  if (IsInfoActive && InfoTime > 0 && Input::TouchEnded()) SetInfoOpen(false);
}

void VipOfferPopupController::SetInfoOpen(bool open) {
  const auto scale = [this](float to, float seconds) {
    return Tween::Scale(InfoPop, to, seconds).SetEase(Ease::Linear);
  };
  bubble.Kill();
  InfoTime = 0;
  if (open) {
    IsInfoActive = true;
    InfoPop->SetActive(true);
    InfoPop->SetLocalScale(0);
  }
  bubble =
      Tween::Sequence(this).Append(scale(1.1f, open ? 0.12f : 0.1f)).Append(scale(open ? 1 : 0, 0.1f)).SetUnscaled();
  bubble.OnComplete([this, open] {
    IsInfoActive = open;
    InfoPop->SetActive(open);
    if (open) InfoTime = Clock::Unscaled();
  });
}
