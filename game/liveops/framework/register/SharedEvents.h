#pragma once

#include <map>
#include <string>

// The events of a player are the same on all his devices. What one has stored of an event travels with the cloud copy
// as one text, and a device takes another's whole record or keeps its own: never some entries of each.
namespace SharedEvents {

// By the event's name. Those that only count do so all the time, and what runs reads them anew: for their sake alone
// nothing is saved, and nothing restarts.
std::map<std::string, std::string> Records(bool areCounting);
// Whether the player has got on, or has lost something, since that record was written.
bool HasChanged(const std::string& event, const std::string& known);
// `known` is the record that stood in the copy when this device last knew it, or empty. The side that has changed since
// then holds; when both have, the further one. True when what runs here has read another record.
bool Join(const std::string& event, const std::string& theirs, const std::string& known);
// Notes as claimed what those records have reached; see EventPeriodsPort.
void NoteReached(const std::map<std::string, std::string>& records);

}  // namespace SharedEvents
