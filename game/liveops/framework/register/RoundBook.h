#pragma once

#include <functional>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/liveops/framework/register/EventEntries.h"

// The rounds of an event beside the stored one, as this device has left them. A clock that is ahead begins one that is
// still to come: once it is right, the round that was left for it goes on, and that one waits for its time. When the
// server has told the time there is no way back before the stored one, and the earlier ones are over. Those of an event
// that counts go along to his other devices: two may pass a round's end before they meet, and then learn what has been
// counted or bought in it on the other.
namespace RoundBook {

// The earliest first.
using List = std::vector<EventEntries>;

// The least moment where there is none.
DateTime StartOfStored(const LiveEvent& event);
// The stored round, or that there is none, before another one takes its place.
void Put(const LiveEvent& event);
void PutOver(const LiveEvent& event, const EventEntries& round);
// The latest that can go on of those that began within these moments takes the place of the stored one, which is put
// here; but of levels it has those that were won in that. False if there is none, or a prize of levels waits in the
// stored one.
bool Return(const LiveEvent& event, DateTime first);
// What was bought in those that are still to come is for the stored one.
void BringBackBought(const LiveEvent& event);
void Change(const LiveEvent& event, const std::function<void(EventEntries&)>& change);
// The server has told that the stored one has begun. A contest that was won before it is paid.
void PayEarlier(const LiveEvent& event);
void Forget(const LiveEvent& event);

bool AreShared(const LiveEvent& event);
// Those before the stored one.
List Earlier(const LiveEvent& event);
// Beside the present round in a record that all his devices share.
void AddTo(const LiveEvent& event, EventEntries& record);
List In(const LiveEvent& event, const EventEntries& record);

}  // namespace RoundBook
