#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/time/Promise.h"

// A permanent product is bought once, and can be restored.
NAMED_ENUM(ProductKind, Consumable, Permanent);

struct StoreProduct {
  std::string id;
  std::string title;
  ProductKind kind = ProductKind::Consumable;
  // "$4.99", "USD" and 4.99.
  std::string priceText;
  std::string currency;
  double price = 0;
};

// Something that has been paid for. Verify its receipt, grant what that names, and Confirm in the same frame.
struct Purchase {
  bool IsOpen() const;
  void Confirm() const;

  std::string product;
  std::string transaction;
  // JSON, with the store's "payload" and its "signature".
  std::string receipt;
  bool restored = false;
};

// What a genuine receipt says.
struct VerifiedReceipt {
  std::string product;
  int quantity = 1;
  std::string transaction;
};

// BoughtElsewhere says a StoreButton, before the store is asked at all, and Busy also.
NAMED_ENUM(PurchaseFailure, Cancelled, Declined, Offline, UnknownProduct, AlreadyOwned, Busy, BadReceipt,
           BoughtElsewhere);

struct PurchaseResult {
  std::optional<Purchase> purchase;
  // Why there is no purchase.
  PurchaseFailure failure = PurchaseFailure::Cancelled;
};

// The platform's store. A purchase stays open until it is confirmed, across starts; until then it is offered to one
// handler after the other. The scene that asked may be gone when it ends: grant in a handler that lives as long as
// the process, and show where there is a screen.
class Purchases : public Tracked {
 public:
  static Purchases& Current();

  // None for an id that the store does not sell.
  virtual std::optional<StoreProduct> Product(std::string_view id) const = 0;
  // Whether prices are in the money of the player's country.
  virtual bool SellsByCountry() const { return true; }
  // `done` comes once, in a later frame, and ahead of all handlers. Who owns a permanent product already, and buys it
  // again, gets it restored: his game may have lost it with its data.
  void Buy(std::string_view product, Callback<const PurchaseResult&> done = {});
  // Whether the last purchase ended because the player did not want it after all. For failure handlers that a template
  // has wired, which get no argument.
  bool WasCancelled() const { return wasCancelled; }
  // Opens the permanent products of this player again and offers them; false when the store cannot be reached.
  Promise<bool> Restore();

  // The handler is offered each open purchase once: those that wait already, from the next frame on.
  template <class O, class F>
  void AddHandler(const O& owner, F handler) {
    AddHandler({owner, std::move(handler)});
  }
  void AddHandler(Callback<const Purchase&> handler);
  void RemoveHandlers(Owner owner);

  // None for a receipt that the store has not signed.
  virtual std::optional<VerifiedReceipt> Verify(std::string_view receipt) const = 0;
  virtual void Confirm(std::string_view transaction) = 0;
  virtual std::vector<Purchase> OpenPurchases() const = 0;
  virtual bool Owns(std::string_view permanentProduct) const = 0;

 protected:
  // BeginPurchase and BeginRestore answer once, never inside the call.
  virtual void BeginPurchase(std::string_view product, Callback<const PurchaseResult&> done) = 0;
  virtual void BeginRestore(Callback<bool> done) = 0;
  // A store also calls it for a purchase that comes in by itself.
  void OfferOpenPurchases();

 private:
  struct Handler {
    Callback<const Purchase&> call;
    std::set<std::string> offered;
  };

  std::vector<Handler> handlers;
  bool wasCancelled = false;
};
