#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/device/Purchases.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/shell/payouts/Payouts.h"

// Delivers every purchase once, and confirms it to the store in the same step. Then writes the cloud save until it
// contains the purchase.
// Lives as long as the process. It therefore also delivers purchases whose screen is gone, and those that were still
// open when the game was last closed.
class PurchaseDesk final : public Component {
 public:
  // Delivers a purchase. Call this when a store button reports one. Pays nothing if the receipt is not genuine, names
  // another product, or was paid out before.
  static void Deliver(const Purchase& purchase, DeliveryWishes wishes = {});
  // Call this when an offer's own screen has paid out the purchase, in the same frame.
  static void NoteGranted(const Purchase& purchase);

  void OnCreated() override;
  void OnStart() override;

 private:
  static void Remember(const std::string& transaction, const Payouts::Items& granted);
  static bool WasGranted(const std::string& transaction);
  static std::optional<VerifiedReceipt> Check(const Purchase& purchase);
  void Receive(const Purchase& purchase);
  Routine DeliverWhenShowable(Purchase purchase);
  void DeliverAndSave(const std::function<void()>& deliver);
  Routine SaveToCloud();
  Routine SaveInterruptedPurchase();
  static Routine RepayWhatWasSoldTwice();

  Running saving;
};
