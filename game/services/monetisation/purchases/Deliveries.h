#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "game/services/monetisation/purchases/PendingOrder.h"
#include "game/shell/payouts/Payouts.h"

struct ShopProduct;

// What the screen that sold a product adds to its delivery.
struct DeliveryWishes {
  // When the reward has been shown, or at once where nothing shows.
  Callback<> shown = {};
  // As the screen has read it from the receipt; else the desk reads it.
  std::optional<int> quantity = {};
  // For a VIP pass, in place of the chest.
  bool inCart = false;
  // From the desk, for what may have changed since.
  std::optional<PendingOrder> order = {};
  // From the desk too: the store's name for the purchase.
  std::string transaction = {};
};

// Stores all that the product means inside the call, and starts its show. Only the PurchaseDesk calls it.
void DeliverProduct(const ShopProduct& product, const DeliveryWishes& wishes);

// For what brings nothing at once: he has paid, and sees that it has worked.
void ThankForPurchase();

// In place of what he has by then, as another of his devices has sold it while he paid: as many coins as the shop sells
// for that money.
void DeliverInCoins(std::string_view product, const Callback<>& shown);
ShopProduct CoinsFor(std::string_view product);
// Notes that the player has the product for this round. If two devices have sold it for the same round, the
// PurchaseDesk pays for the second one in coins.
void NoteSold(std::string_view product, const std::string& transaction, const Payouts::Round& round);
// Begins the name of that note: "Sold pass.cafe TRANSACTION".
inline constexpr std::string_view kSold = "Sold";

// Whether the player has it, of what is sold to him once; none for what he can buy again.
std::optional<bool> IsBought(const ShopProduct& product);
// What is sold for a round also says how far the player is in the running one.
void RegisterSoldOnce(const std::string& product, std::function<bool()> isBought, std::function<int()> reached = {});
// He goes to pay for it.
void NoteOrder(const ShopProduct& product);

// A product of the family Event is delivered by its event, which names itself here from a service of the process.
void RegisterDelivery(const std::string& product, Callback<const DeliveryWishes&> deliver);
