#pragma once

#include <functional>
#include <string>

#include "engine/device/Purchases.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class Text;

// Makes the Button on the same object buy a product, and shows the store's price. While it is disabled, it does
// neither. Fields in the template: "product", "iosProduct" (if the id differs on iOS), "price" (the Text for the
// price), "confirms", and the events "began", "purchased" and "failed". Operations: Buy, Confirm, Restore.
//
// OnPurchased is only raised for genuine purchases: those that this button has started and, while it is enabled, others
// of its product that are still open. One of the handlers must call Confirm. With "confirms": true, the button does so
// after the last handler.
class StoreButton final : public Component {
 public:
  static void Describe(Description<StoreButton>& type);

  // Set by the game. Returns true if the purchase has been paid out before. OnPurchased isn't raised for it then.
  static inline std::function<bool(const VerifiedReceipt&)> WasPaidOut;
  // Set by the game. Gets a function that calls all handlers of a purchase, and must call it. So the game can do
  // something before and after, such as saving.
  static inline std::function<void(const std::function<void()>&)> AroundDelivery;

  using PurchaseObstacle = std::optional<PurchaseFailure>;
  // Set by the game, and called before the player pays. Resolves with the reason why the player must not pay, or with
  // nullopt. If this function itself returns nullopt, the player can pay at once.
  static inline std::function<std::optional<Promise<PurchaseObstacle>>(const std::string& product)> BeforePaying;
  // Set by the game. Called if the promise of BeforePaying has allowed a purchase, but the player hasn't bought the
  // product after all.
  static inline std::function<void(const std::string& product)> AfterNotPaying;

  // Returns the product's id in this device's store, which can be another one on iOS.
  const std::string& ProductId() const;
  void SetProduct(std::string_view id, std::string_view iosId = {});
  std::optional<StoreProduct> Product() const;

  // Does the same as a press on the button. Does nothing while the button's last purchase is under way.
  void Buy();
  void Restore();
  // Returns the purchase that is being offered, or else the last one. For handlers that are named in a template, which
  // can't get it as an argument.
  const Purchase& LastPurchase() const { return last; }
  void Confirm();
  PurchaseFailure LastFailure() const { return lastFailure; }

  // Each OnBegan is followed by OnPurchased or OnFailed. Handlers that the template names run first, then the others in
  // the order in which they were added.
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
