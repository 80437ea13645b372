#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/shell/payouts/OlderPayments.h"
#include "game/shell/payouts/PaidNote.h"

// What this device knows about payments: full notes from the last days, and the short form of older ones
// (OlderPayments).
namespace PaidNotes {

using List = std::vector<PaidNote>;

List Read(const std::string& text);
// Returns the notes as JSON. They are sorted, so that all devices write the same text. Otherwise a device would take
// another order for a change.
std::string ToText(List notes);
std::string ToText(OlderPayments older);

const List& Stored();
void Store(List notes);
const OlderPayments& Older();
void StoreOlder(OlderPayments older);

bool Has(const List& notes, const PaidNote& note);
// Removes the oldest gifts until at most `most` notes are left, first those whose round is over. Returns the removed
// notes.
List Limit(List& notes, size_t most);

bool IsOwn(const PaidNote& note);
// The `receipt` numbers of the payments that a screen is showing right now.
inline std::set<int> shownReceipts;
bool IsBeingShown(const PaidNote& note);

}  // namespace PaidNotes
