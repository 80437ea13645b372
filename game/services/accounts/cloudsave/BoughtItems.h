#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/shell/helpers/ItemAmountPair.h"

// What the player has paid real money for and no cloud save holds yet. If a player without an account signs in to an
// existing account, these items are added to its balances. Of everything else only the larger balance stays.
namespace BoughtItems {

// By the balance's key in the store. Items that run for a time, such as endless lives, have their own name as the key,
// and count in minutes.
using Totals = std::map<std::string, int64_t>;
int64_t AmountIn(const Totals& totals, const std::string& key);
// Leaves out items that have no balance.
Totals TotalsOf(const std::vector<ItemAmountPair>& items);

// Runs a delivery and counts everything that it adds as bought. If a delivery runs within another one, its items count
// only once.
void RunDelivery(const std::function<void()>& deliver);
// Runs a purchase in coins. Earned coins are spent first; if bought coins are spent too, the goods count as bought.
void RunCoinPurchase(const std::function<void()>& trade);
// Counts a prize as bought, because the player has paid for the spin or the pass that it belongs to.
void Note(const std::vector<ItemAmountPair>& prize);
void Note(const Totals& bought);
// Like Note, for the prize of a game that costs coins: it counts only if bought coins were spent on the game.
void NoteTraded(const std::vector<ItemAmountPair>& prize);

// Returns no more than the player still has.
Totals Unsaved();
// Call this when the cloud save holds these balances and all items that run for a time. They are then no longer
// remembered as bought.
void NoteSaved(const std::vector<SavedValues::Value>& balances);
// Adds items that were bought on this device to the player's balances. Call this after a sign-in has cleared the local
// store.
void Add(const Totals& bought);

}  // namespace BoughtItems
