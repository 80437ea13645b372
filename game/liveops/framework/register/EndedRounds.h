#pragma once

#include <vector>

#include "engine/time/DateTime.h"
#include "game/liveops/framework/register/EventEntries.h"

// The last rounds of an event that counts, as this device has left them, once what it knew to be due was paid. They go
// along to his other devices with the present one: two may pass a round's end before they meet, and then learn what has
// been counted or bought in it on the other.
namespace EndedRounds {

// The earliest first.
using List = std::vector<EventEntries>;

bool AreKept(const LiveEvent& event);
// Of this device.
List Of(const LiveEvent& event);
void Store(const LiveEvent& event, List rounds);
void Forget(const LiveEvent& event);
// In place of the same one.
void Add(const LiveEvent& event, const EventEntries& round);
// The stored one, if that is earlier than what takes its place.
void KeepStored(const LiveEvent& event, DateTime next);

// Beside the present round in a record that all his devices share.
void AddTo(const LiveEvent& event, EventEntries& record);
List In(const LiveEvent& event, const EventEntries& record);

}  // namespace EndedRounds
