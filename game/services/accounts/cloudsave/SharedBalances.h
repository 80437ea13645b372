#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "game/shell/helpers/ItemAmountPair.h"

// Coins, stars, boosters and what else a player saves up, as all his devices count them. Each installation has a tally,
// in which only it writes: what it has made of each balance in total, won less spent. A balance is the sum of the
// tallies. They stand in the document that holds the balances, so both arrive together or not at all.
//
// Nobody has to tell what he wins or spends: whatever the stored balance has changed by since the last look is this
// device's own.
namespace SharedBalances {

// By the balance's key in the store. What runs for a time, such as endless lives, has the name of its item, and
// minutes.
using Totals = std::map<std::string, int64_t>;
// Without what has no balance.
Totals TotalsOf(const std::vector<ItemAmountPair>& items);

// Takes the tallies of the other devices from a document, and shows the sums. It may come at any moment, late and
// several times. A device that has never met the copy takes the larger of both balances, and what was bought here.
void Take(const Fields& document);
// The tallies and the sums, into what is to be written over the document of that name.
void AddTo(Fields& written, std::string_view document, const Fields& found);

// A damaged disk has lost some of the balances: they are again what they were when last counted.
void MendBalances();

// The balances are shared with the copy, and not this device's alone.
bool AreShared();
// Something was won or spent since the copy was last known to hold all.
bool HaveUnsaved();

// A guest's money. An account into which he comes gets all that it has brought, and of the rest the larger balance
// stays.
//
// What a delivery adds was bought. One within another counts once.
void CountBought(const std::function<void()>& deliver);
// He pays coins, of which his own go first; what bought ones pay for was bought too.
void CountTrade(const std::function<void()>& trade);
// As he claims the prize of what was paid for, such as a spin or a pass; and that of a game that has cost him coins.
void NoteBought(const std::vector<ItemAmountPair>& prize);
void NoteTraded(const std::vector<ItemAmountPair>& prize);
void NoteBought(const Totals& bought);
// As much of it as he still has, and is in no copy yet; and what was bought in a store that this one has replaced.
Totals Bought();
void AddBought(const Totals& bought);
// What stands in that wallet is what every new game has: only what comes on top counts.
void BeginWith(const Fields& wallet);
// The copy is another player's, or nobody's.
void Forget();

}  // namespace SharedBalances
