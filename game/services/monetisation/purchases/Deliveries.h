#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "game/services/monetisation/purchases/PendingOrder.h"
#include "game/shell/payouts/Payouts.h"

struct ShopProduct;

// How to deliver a purchase. The screen that sells the product can set the first three fields. The PurchaseDesk sets
// the others.
struct DeliveryWishes {
  // Called when the player has seen the reward, or at once if nothing is shown.
  Callback<> shown = {};
  // How many of the product the player has bought at once. If the screen does not set this, the PurchaseDesk reads it
  // from the receipt.
  std::optional<int> quantity = {};
  // Shows the rewards of a VIP pass in a cart instead of a chest.
  bool inCart = false;
  // What the player saw when they went to pay, if the product can change meanwhile.
  std::optional<PendingOrder> order = {};
  // The store's id for the purchase.
  std::string transaction = {};
};

// Delivers what the player has bought, and starts to show it. Everything is stored when this returns. Only the
// PurchaseDesk may call it.
void DeliverProduct(const ShopProduct& product, const DeliveryWishes& wishes);

// Tells the player that the purchase has worked. For products that pay nothing at once, such as "no ads".
void ThankForPurchase();

// Pays the product's price in coins, because the player already has the product: another device has bought it while
// this one was paying.
void DeliverInCoins(std::string_view product, const Callback<>& shown);
// Returns the pack of coins that the shop sells for the product's price, or the next larger one.
ShopProduct CoinsFor(std::string_view product);
// Notes that the player has the product for `round`, such as a pass's month. If two devices have sold it for the same
// round, the PurchaseDesk pays coins for the second purchase.
void NoteSold(std::string_view product, const std::string& transaction, const Payouts::Round& round);
// The first word in the name of the note that NoteSold stores, for example "Sold pass.cafe TRANSACTION".
inline constexpr std::string_view kSold = "Sold";

// Returns whether the player has a product that nobody can buy twice, such as a pass. Returns nullopt for a product
// that can be bought again and again.
std::optional<bool> IsBought(const ShopProduct& product);
// Registers a product that is not sold while `isBought` returns true. If it is sold for a round, such as a week's
// track, `reached` returns how far the player is in the running round.
void RegisterSoldOnce(const std::string& product, std::function<bool()> isBought, std::function<int()> reached = {});
// Call this when the player goes to pay. Stores what they see now, if the product can change before the store answers
// (PendingOrder).
void NoteOrder(const ShopProduct& product);

// Registers how an event delivers its product, which has the family Event. Call this from a component that lives as
// long as the process, because a purchase can arrive in any scene.
void RegisterDelivery(const std::string& product, Callback<const DeliveryWishes&> deliver);
