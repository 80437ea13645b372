#pragma once

#include <map>
#include <string>

// Syncs the live events between the player's devices. Each event's record is one text in the cloud save. A device takes
// the other's whole record or keeps its own. Only if both have played in the same round, their counts are merged.
namespace SharedEvents {

// Returns the records, with the events' names as keys. If `areCounting`, returns only those of events that just count,
// such as the passes, otherwise all others. The counts change all the time, and the game always reads them afresh, so
// they never trigger a save or a restart.
std::map<std::string, std::string> Records(bool areCounting);
// Whether the player's progress differs from `known`, the record at the last sync. Always false for events that just
// count.
bool HasChanged(const std::string& event, const std::string& known);
// Merges the record of another device. `known` is the record at the last sync, or empty. If only one device has changed
// it since, that one holds; if both have, the one that is further. Returns true if a running event must reload its
// record.
bool Merge(const std::string& event, const std::string& theirs, const std::string& known);
// Marks the free prizes that were reached in these records as claimed, and pays nothing. When a player without an
// account signs in, OpenPrizes finds out in this way which prizes the account has not claimed yet.
void NoteReached(const std::map<std::string, std::string>& records);

}  // namespace SharedEvents
