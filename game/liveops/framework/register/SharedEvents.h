#pragma once

#include <map>
#include <string>

// Syncs the live events between the player's devices. Each event's record is one text in the cloud save. A device takes
// the other's whole record or keeps its own. Only if both have played in the same round, their counts are merged.
namespace SharedEvents {

// Returns the records by event name: those of events that only count, or all others. Events that only count change all
// the time, and the game reads their numbers afresh. So they never trigger a save or a restart.
std::map<std::string, std::string> Records(bool areCounting);
// Whether the player's progress differs from the record `known`.
bool HasChanged(const std::string& event, const std::string& known);
// Merges the record of another device. `known` is the record at the last sync, or empty. If only one device has changed
// it since, that one holds; if both have, the one that is further. Returns true if a running event must reload its
// record.
bool Merge(const std::string& event, const std::string& theirs, const std::string& known);
// Notes the prizes that those records have reached as claimed, without paying them; see EventPeriodsPort.
void NoteReached(const std::map<std::string, std::string>& records);

}  // namespace SharedEvents
