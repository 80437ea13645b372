/*
 * Shows the button that fits a card's type and lock, and plays the animations for opening the lock
 * and for taking the card. SetUpButton sets the first look. SetUnlockedView later changes a locked
 * card into an open one, but leaves the cover in place, so AllowPurchase has to lift it
 * separately. Results of the store button are passed on to the purchase code, and no reward is
 * paid here.
 */
#include "game/liveops/endless/SaleOfferCardButton.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(SaleOfferCardButton);

void SaleOfferCardButton::Describe(Description<SaleOfferCardButton>& type) {
  using Self = SaleOfferCardButton;
  type.Field("buttons", &Self::buttons)
      .Field("freeButton", &Self::freeButton)
      .Field("waitingButton", &Self::waitingButton)
      .Field("adButton", &Self::adButton)
      .Field("myInAppButton", &Self::myInAppButton)
      .Field("AdIconImage", &Self::AdIconImage)
      .Field("glowImage", &Self::glowImage)
      .Field("cover", &Self::cover)
      .Field("lockImage", &Self::lockImage)
      .Field("shackle", &Self::shackle)
      .Field("rightTickImage", &Self::rightTickImage)
      .Call("PurchaseSucces", &Self::PurchaseSucces)
      .Call("ShowPurchaseFailedToast", &Self::ShowPurchaseFailedToast);
}

void SaleOfferCardButton::SetUpButton(SaleOfferCardType type, const std::string& product, bool isLocked) {
  // A card that isn't for sale comes with an empty product. The store button then keeps what it
  // had, and the next line hides it.
  if (!product.empty()) myInAppButton->SetProduct(product);
  myInAppButton->Object().SetActive(type == SaleOfferCardType::InAppPurchase);
  adButton->SetActive(type == SaleOfferCardType::watchAd);
  // Only free cards have a separate button for the locked state. Locked cards of the other types
  // show their usual button, with the lock and the cover over it.
  freeButton->SetActive(type == SaleOfferCardType::free && !isLocked);
  waitingButton->SetActive(type == SaleOfferCardType::free && isLocked);
  lockImage->SetActive(isLocked);
  AllowPurchase(!isLocked);
  // A locked card starts this animation in SetUnlockedView instead, so it isn't started twice.
  if (!isLocked) AnimateAdIcon();
}

void SaleOfferCardButton::AnimateAdIcon() {
  constexpr float kSwollen = 1.14f, kSwellSeconds = 0.5f;
  // SetUnlockedView calls this for every type of card, so cards without a video stop here.
  if (!adButton->IsActive()) return;
  Tween::Scale(AdIconImage, kSwollen, kSwellSeconds)
      .SetEase(Ease::InOutQuad)
      .SetLoops(Tween::kEndless, Loop::YoYo)
      .SetUnscaled();
}

Tween SaleOfferCardButton::SetUnlockedView() {
  constexpr float kSeconds = 1;
  glowImage->SetActive(true);
  AnimateAdIcon();
  // The type isn't stored in this class. The waiting button is active only on a locked free card,
  // so it serves as the test for one.
  if (waitingButton->IsActive()) {
    waitingButton->SetActive(false);
    freeButton->SetActive(true);
  }
  // The joined parts start together with the jump. The shackle is open after 0.2 seconds, while
  // the lock falls, turns and fades for the full second. Only then is it switched off.
  return Tween::Sequence(this)
      .Append(Tween::JumpAnchored(lockImage, {190, -150}, 110, 1, kSeconds).SetEase(Ease::Linear))
      .Join(Tween::Turn(shackle, -35, 0.2f).SetEase(Ease::OutBack))
      .Join(Tween::TurnBy(lockImage, -50, kSeconds))
      .Join(Tween::Fade(lockImage, 0, kSeconds).SetEase(Ease::InQuad))
      .Join(Tween::Fade(glowImage, 0, kSeconds).From(1))
      .Call([this] { lockImage->SetActive(false); })
      .SetUnscaled();
}

Tween SaleOfferCardButton::PlayTickMarkAnim() {
  // Set to zero before it is switched on, so that the tick doesn't appear at its old size while
  // the buttons shrink for the first 0.1 seconds.
  rightTickImage->SetLocalScale(0);
  rightTickImage->SetActive(true);
  return Tween::Sequence(this)
      .Append(Tween::Scale(buttons, 0, 0.1f).SetEase(Ease::Linear))
      .Append(Tween::Scale(rightTickImage, 1, 0.5f).SetEase(Ease::OutBack))
      .SetUnscaled();
}

void SaleOfferCardButton::PurchaseSucces() { PurchaseDesk::Deliver(myInAppButton->LastPurchase()); }

void SaleOfferCardButton::ShowPurchaseFailedToast() {
  constexpr float kSecondsBeforeToast = 1;
  // The notice is read now and kept for the toast a second later. Without a notice, the failure
  // shows no toast.
  const auto notice = ShopPurchaseFailedPopUp::Notice();
  if (!notice) return;
  Tween::After(this, kSecondsBeforeToast, [notice] { ToastMessageController::Show(*notice); }).SetUnscaled();
}
