#pragma once

#include <string_view>

#include "engine/cloud/FieldValue.h"

// Coins, stars, boosters and what else a player saves up, as all his devices count them. Each installation has a tally,
// in which only it writes: what it has made of each balance in total, won less spent. A balance is the sum of the
// tallies. They stand in the document that holds the balances, so both arrive together or not at all.
//
// Nobody has to tell what he wins or spends: whatever the stored balance has changed by since the last look is this
// device's own.
namespace SharedBalances {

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

// What stands in that wallet is what every new game has: only what comes on top counts.
void BeginWith(const Fields& wallet);
// The copy is another player's, or nobody's.
void Forget();

}  // namespace SharedBalances
