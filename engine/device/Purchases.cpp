#include "engine/device/Purchases.h"

#include "engine/run/Workers.h"

bool Purchase::IsOpen() const {
  const std::vector<Purchase> open = Purchases::Current().OpenPurchases();
  return std::ranges::find(open, transaction, &Purchase::transaction) != open.end();
}

void Purchase::Confirm() const { Purchases::Current().Confirm(transaction); }

void Purchases::Buy(std::string_view product, Callback<const PurchaseResult&> done) {
  const auto finish = [this, done = std::move(done)](const PurchaseResult& result) {
    for (Handler& handler : handlers) {
      const bool isBuyer = handler.call.Life() == done.Life() && done.Life() != Handle(Forever());
      if (result.purchase && isBuyer) handler.offered.insert(result.purchase->transaction);
    }
    wasCancelled = !result.purchase && result.failure == PurchaseFailure::Cancelled;
    done(result);
    OfferOpenPurchases();
  };
  const auto giveBack = [this, finish, product = std::string(product)](const PurchaseResult& result) {
    if (result.purchase || result.failure != PurchaseFailure::AlreadyOwned) return finish(result);
    BeginRestore({this, [this, finish, product, result](bool /*reached*/) {
                    const std::vector<Purchase> open = OpenPurchases();
                    const auto restored = std::ranges::find(open, product, &Purchase::product);
                    finish(restored == open.end() ? result : PurchaseResult{*restored});
                  }});
  };
  BeginPurchase(product, {this, giveBack});
}

Promise<bool> Purchases::Restore() {
  const Promise<bool> restored;
  const auto finish = [this, restored](bool reached) {
    OfferOpenPurchases();
    restored.Resolve(reached);
  };
  BeginRestore({this, finish});
  return restored;
}

void Purchases::AddHandler(Callback<const Purchase&> handler) {
  std::erase_if(handlers, [](const Handler& known) { return !known.call; });
  handlers.push_back({std::move(handler)});
  if (!OpenPurchases().empty()) Workers::RunLater(Callback<>(this, &Purchases::OfferOpenPurchases));
}

void Purchases::RemoveHandlers(Owner owner) {
  std::erase_if(handlers, [&](const Handler& handler) { return handler.call.Life() == owner; });
}

// Offers each open purchase to one handler after the other, until one confirms it. Searches the list again after each
// call, because a handler may add or remove others.
void Purchases::OfferOpenPurchases() {
  for (const Purchase& purchase : OpenPurchases()) {
    const auto isNext = [&](const Handler& one) { return one.call && !one.offered.contains(purchase.transaction); };
    while (purchase.IsOpen()) {
      const auto next = std::ranges::find_if(handlers, isNext);
      if (next == handlers.end()) break;
      next->offered.insert(purchase.transaction);
      const Callback<const Purchase&> call = next->call;
      call(purchase);
    }
  }
}
