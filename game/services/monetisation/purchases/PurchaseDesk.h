#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/device/Purchases.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/shell/payouts/Payouts.h"

// Grants every purchase, once, and confirms it in the same step. It lives as long as the process, so it also settles
// those whose screen has gone and those that an earlier run left open, and goes on until the cloud copy has them.
class PurchaseDesk final : public Component {
 public:
  // Grants nothing for a receipt that is not genuine, names another product, or has been paid out before.
  static void Settle(const Purchase& purchase, DeliveryWishes wishes = {});
  // For an offer whose own screen has granted it in this frame.
  static void NoteGranted(const Purchase& purchase);

  void OnCreated() override;
  void OnStart() override;

 private:
  static void Remember(const std::string& transaction, const Payouts::Items& granted);
  static bool WasGranted(const std::string& transaction);
  static std::optional<VerifiedReceipt> Check(const Purchase& purchase);
  void Receive(const Purchase& purchase);
  Routine SettleWhenShowable(Purchase purchase);
  void DeliverAndSave(const std::function<void()>& deliver);
  Routine SaveToCloud();
  Routine SaveInterruptedPurchase();
  static Routine RepayWhatWasSoldTwice();

  Running saving;
};
