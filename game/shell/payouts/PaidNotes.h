#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/shell/payouts/OlderPayments.h"
#include "game/shell/payouts/PaidNote.h"

// What this device knows of payments: the notes of the last days, and of those before what remains of them.
namespace PaidNotes {

using List = std::vector<PaidNote>;

List Read(const std::string& text);
// All devices write the same text, so that none takes it for news.
std::string ToText(List notes);
std::string ToText(OlderPayments older);

const List& Stored();
void Store(List notes);
const OlderPayments& Older();
void StoreOlder(OlderPayments older);

bool Has(const List& notes, const PaidNote& note);
// Strikes the oldest gifts whose round is over, until there are no more notes than that. Gives those.
List Limit(List& notes, size_t most);

bool IsOwn(const PaidNote& note);
// The receipts whose show goes on in this run.
inline std::set<int> held;
bool IsHeld(const PaidNote& note);

}  // namespace PaidNotes
