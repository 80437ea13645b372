#pragma once

#include <functional>
#include <string>

#include "engine/device/Purchases.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class Text;

// Makes the Button of its object buy a product, and shows the store's price. While it is disabled it does neither.
// Fields: "product", "iosProduct" (where it differs), "price" (a Text), "confirms"; "began", "purchased", "failed".
// Operations: Buy, Confirm, Restore.
//
// OnPurchased hears genuine purchases only: its own, and while it runs those of its product that were left open. One
// of the handlers must Confirm; "confirms": true does it after the last one.
class StoreButton final : public Component {
 public:
  static void Describe(Description<StoreButton>& type);

  // Set by who grants: a purchase that it names has been paid out before, and no button hears it again.
  static inline std::function<bool(const VerifiedReceipt&)> WasPaidOut;
  // Set by who grants: gets the call of all handlers of a purchase, and must make it.
  static inline std::function<void(const std::function<void()>&)> AroundDelivery;

  using PurchaseObstacle = std::optional<PurchaseFailure>;
  // Set by who grants: tells before the player pays why he may not. None where nobody need be asked.
  static inline std::function<std::optional<Promise<PurchaseObstacle>>(const std::string& product)> BeforePaying;
  // Set by who grants: the player was free to pay, and then has not.
  static inline std::function<void(const std::string& product)> AfterNotPaying;

  // The product's id in the store of this device's platform.
  const std::string& ProductId() const;
  void SetProduct(std::string_view id, std::string_view iosId = {});
  std::optional<StoreProduct> Product() const;

  // As a press does. Nothing happens while its last purchase is under way.
  void Buy();
  void Restore();
  // For handlers that a template has wired, which get no argument: the purchase being offered, else the last one.
  const Purchase& LastPurchase() const { return last; }
  void Confirm();
  PurchaseFailure LastFailure() const { return lastFailure; }

  // Each OnBegan is followed by one of the other two. Handlers run in the order of adding.
  Calls<> OnBegan;
  Calls<const Purchase&> OnPurchased;
  Calls<PurchaseFailure> OnFailed;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Listen();
  void Finish(const PurchaseResult& result);
  void Fail(PurchaseFailure failure);
  bool Offer(const Purchase& purchase);

  std::string product;
  std::string iosProduct;
  Ref<Text> price;
  bool confirms = false;

  bool buying = false;
  Purchase last;
  PurchaseFailure lastFailure = PurchaseFailure::Cancelled;
};
