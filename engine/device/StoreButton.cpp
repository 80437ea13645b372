/*
 * Runs a purchase from the press to the delivery. Buy asks the game's BeforePaying, hands the
 * payment to Purchases and gets the result in Finish, which passes a purchase to Offer and
 * anything else to Fail. Purchases that are still open reach Offer through the handler that Listen
 * adds, so both ways share the same checks. Buy sets `buying`, and Finish or Fail clears it.
 */
#include "engine/device/StoreButton.h"

#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

REGISTER(StoreButton);

void StoreButton::Describe(Description<StoreButton>& type) {
  type.Field("product", &StoreButton::product)
      .Field("iosProduct", &StoreButton::iosProduct)
      .Field("price", &StoreButton::price)
      .Field("confirms", &StoreButton::confirms)
      .Field("began", &StoreButton::OnBegan)
      .Field("purchased", &StoreButton::OnPurchased)
      .Field("failed", &StoreButton::OnFailed)
      .Call("Buy", &StoreButton::Buy)
      .Call("Confirm", &StoreButton::Confirm)
      .Call("Restore", &StoreButton::Restore);
}

const std::string& StoreButton::ProductId() const {
  return Device::Current().platform == Platform::IOS && !iosProduct.empty() ? iosProduct : product;
}

void StoreButton::SetProduct(std::string_view id, std::string_view iosId) {
  product = id;
  iosProduct = iosId;
  if (IsRunning()) Listen();
}

std::optional<StoreProduct> StoreButton::Product() const { return Purchases::Current().Product(ProductId()); }

void StoreButton::OnCreated() { Object().GetOrAdd<Button>().OnClick.Add(this, &StoreButton::Buy); }

void StoreButton::OnEnabled() { Listen(); }

void StoreButton::OnDisabled() { Purchases::Current().RemoveHandlers(this); }

void StoreButton::Listen() {
  if (const auto sold = Product(); sold && price) price->SetPlain(sold->priceText);
  // SetProduct calls Listen again, so the old handler goes first. Otherwise one open purchase
  // would be offered twice.
  Purchases::Current().RemoveHandlers(this);
  Purchases::Current().AddHandler(this, [this](const Purchase& open) {
    if (open.product == ProductId()) Offer(open);
  });
}

void StoreButton::Buy() {
  // The order of these tests matters: a press on a disabled button must not set `buying`, because
  // nothing would clear it.
  if (!IsEnabled() || std::exchange(buying, true)) return;
  const std::string id = ProductId();
  const std::optional<Promise<PurchaseObstacle>> asked = BeforePaying ? BeforePaying(id) : std::nullopt;
  const auto finish = [this, id, isAsked = asked.has_value()](const PurchaseResult& result) {
    // This isn't reached after an obstacle, which goes straight to Fail, and a purchase with a
    // refused receipt doesn't count as unpaid here.
    if (isAsked && !result.purchase) AfterNotPaying(id);
    Finish(result);
  };
  const auto pay = [this, id, finish] { Purchases::Current().Buy(id, {this, finish}); };
  if (!asked) pay();
  OnBegan.Raise();
  if (asked) asked->Then(this, [=, this](PurchaseObstacle obstacle) { obstacle ? Fail(*obstacle) : pay(); });
}

void StoreButton::Restore() { Purchases::Current().Restore(); }

void StoreButton::Confirm() { last.Confirm(); }

void StoreButton::Finish(const PurchaseResult& result) {
  buying = false;
  if (!result.purchase) return Fail(result.failure);
  if (!Offer(*result.purchase)) Fail(PurchaseFailure::BadReceipt);
}

void StoreButton::Fail(PurchaseFailure failure) {
  // Cleared before the event, so that a handler of OnFailed can call Buy again.
  buying = false;
  lastFailure = failure;
  OnFailed.Raise(failure);
}

// Raises OnPurchased. Returns false without doing so if the receipt isn't genuine, names another product, or has been
// paid out before.
bool StoreButton::Offer(const Purchase& purchase) {
  const std::optional<VerifiedReceipt> verified = Purchases::Current().Verify(purchase.receipt);
  if (!verified || verified->product != purchase.product) return false;
  if (WasPaidOut && WasPaidOut(*verified)) return false;
  // Set before the handlers run, because LastPurchase and Confirm use it.
  last = purchase;
  // Without a handler nobody has delivered the product, so the purchase is left unconfirmed.
  const bool isHeard = !OnPurchased.IsEmpty();
  const auto deliver = [&] { OnPurchased.Raise(purchase); };
  AroundDelivery ? AroundDelivery(deliver) : deliver();
  if (confirms && isHeard) purchase.Confirm();
  return true;
}
