#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/time/Promise.h"

// A consumable product, such as coins, can be bought again and again. A permanent one is bought once, and can be
// restored.
NAMED_ENUM(ProductKind, Consumable, Permanent);

struct StoreProduct {
  std::string id;
  std::string title;
  ProductKind kind = ProductKind::Consumable;
  // These three are, for example, "$4.99", "USD" and 4.99.
  std::string priceText;
  std::string currency;
  double price = 0;
};

// Something that has been paid for. Verify its receipt, give the player what the receipt names, and call Confirm in the
// same frame. Otherwise the purchase is offered again, and would be paid out twice.
struct Purchase {
  bool IsOpen() const;
  void Confirm() const;

  std::string product;
  std::string transaction;
  // JSON with the store's name, the order as "payload", and its "signature".
  std::string receipt;
  bool restored = false;
};

// The contents of a receipt that Purchases::Verify has found genuine.
struct VerifiedReceipt {
  std::string product;
  int quantity = 1;
  std::string transaction;
};

// Why a purchase has failed. For example:
//   Declined: nothing was paid. If somebody approves the payment later, the purchase still arrives, like one that the
//     game hasn't started.
//   BoughtElsewhere: the player has the product already, usually from another device.
//   Busy: another purchase is under way, on this device or on another one.
// A StoreButton can also return the last two by itself, before it asks the store.
NAMED_ENUM(PurchaseFailure, Cancelled, Declined, Offline, UnknownProduct, AlreadyOwned, Busy, BadReceipt,
           BoughtElsewhere);

struct PurchaseResult {
  std::optional<Purchase> purchase;
  // Why there is no purchase. Only valid if `purchase` is empty.
  PurchaseFailure failure = PurchaseFailure::Cancelled;
};

// The platform's store. A purchase stays open until it is confirmed, also after a restart. While it is open, it is
// offered to one handler after the other.
//
// The scene that has started a purchase may be gone when the purchase ends. So give the player the goods in a handler
// that lives as long as the process, and show them wherever there is a screen.
class Purchases : public Tracked {
 public:
  static Purchases& Current();

  // Returns nullopt if the store doesn't sell this product.
  virtual std::optional<StoreProduct> Product(std::string_view id) const = 0;
  // Whether prices are in the currency of the player's country.
  virtual bool SellsByCountry() const { return true; }
  // Calls `done` once, in a later frame and before all handlers. If the player already owns a permanent product, buying
  // it restores it, because the game may have lost its data.
  void Buy(std::string_view product, Callback<const PurchaseResult&> done = {});
  // Whether the player has cancelled the last purchase. For code that reports a failure, but has no PurchaseResult.
  bool WasCancelled() const { return wasCancelled; }
  // Opens the player's permanent products again and offers them to the handlers. Resolves with false if the store can't
  // be reached.
  Promise<bool> Restore();

  // The handler is called once for each open purchase. For purchases that are open already, this happens from the next
  // frame on.
  template <class O, class F>
  void AddHandler(const O& owner, F handler) {
    AddHandler({owner, std::move(handler)});
  }
  void AddHandler(Callback<const Purchase&> handler);
  void RemoveHandlers(Owner owner);

  // Returns nullopt if the store hasn't signed this receipt.
  virtual std::optional<VerifiedReceipt> Verify(std::string_view receipt) const = 0;
  virtual void Confirm(std::string_view transaction) = 0;
  virtual std::vector<Purchase> OpenPurchases() const = 0;
  virtual bool Owns(std::string_view permanentProduct) const = 0;

 protected:
  // BeginPurchase and BeginRestore must call `done` once, in a later frame.
  virtual void BeginPurchase(std::string_view product, Callback<const PurchaseResult&> done) = 0;
  virtual void BeginRestore(Callback<bool> done) = 0;
  // Offers the open purchases to the handlers. A store also calls this when a purchase arrives that the game hasn't
  // started.
  void OfferOpenPurchases();

 private:
  struct Handler {
    Callback<const Purchase&> call;
    std::set<std::string> offered;
  };

  std::vector<Handler> handlers;
  bool wasCancelled = false;
};
