#pragma once

#include <functional>

#include "engine/time/DateTime.h"

struct EventEntries;
struct LiveEvent;

// What this device has stored of an event's other rounds. A clock that is ahead begins one that is still to come; once
// it is right, the round that was left for it goes on, and that one waits for its time.
namespace LeftRounds {

// The least moment where there is none.
DateTime StartOfStored(const LiveEvent& event);
// The stored round, or that there is none, before a new one takes its place.
void Keep(const LiveEvent& event);
// The latest of those that began within these moments takes the place of the stored one, which is kept; but of levels
// it has those that were won in that. False if there is none, or a prize of levels waits in the stored one.
bool Return(const LiveEvent& event, DateTime first, DateTime last);
// What was bought in those that are still to come is for the stored one.
void BringBackBought(const LiveEvent& event);
void Change(const LiveEvent& event, const std::function<void(EventEntries&)>& change);
// The server has told that the stored one has begun: there is no way back before it. A contest that was won is paid.
void ForgetEarlier(const LiveEvent& event);
void Forget(const LiveEvent& event);

}  // namespace LeftRounds
