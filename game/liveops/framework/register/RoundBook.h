#pragma once

#include <functional>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/liveops/framework/register/EventEntries.h"

// The rounds of an event beside the stored one, as this device has left them. One is over if it was left after its
// start and not in the future; else a wrong clock has left it, and it goes on when its time comes. Those of an event
// that counts go along to his other devices: two may pass a round's end before they meet, and then learn what has been
// counted or bought in it on the other.
namespace RoundBook {

// The earliest first.
using List = std::vector<EventEntries>;

// The least moment where there is none.
DateTime StartOfStored(const LiveEvent& event);
// The stored round, or that there is none, before another one takes its place. Without a network nobody can tell
// whether the clock is right, so it is kept then, whatever the event.
void Put(const LiveEvent& event);
// In place of the same one.
void PutOver(const LiveEvent& event, const EventEntries& round);
// The latest that is not over takes the place of the stored one, unless it has begun before `first`. The stored one is
// put here; but of levels the other has those that were won in it. False if there is none, or a prize of levels waits
// in the stored one.
bool Return(const LiveEvent& event, DateTime first);
// What was bought in those that are still to come is for the stored one.
void BringBackBought(const LiveEvent& event);
void Change(const LiveEvent& event, const std::function<void(EventEntries&)>& change);
// The server has told the time, so those before `first` are over. A contest that was won is paid.
void PayEarlier(const LiveEvent& event, DateTime first);
void Forget(const LiveEvent& event);

// Whether they go along.
bool AreShared(const LiveEvent& event);
// Those before the stored one, where they do.
List Earlier(const LiveEvent& event);
// Beside the present round in a record that all his devices share.
void AddTo(const LiveEvent& event, EventEntries& record);
List In(const LiveEvent& event, const EventEntries& record);

}  // namespace RoundBook
