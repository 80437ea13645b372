#pragma once

#include <functional>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/liveops/framework/register/EventEntries.h"

// Keeps the rounds of an event that this device has left. The present one is called the stored round, and is under the
// event's own keys. A left round has ended if the game left it after its start, at a time that isn't in the future.
// Otherwise a wrong clock has interrupted it, and it goes on when its time comes.
//
// The ended rounds of an event with counts are shared with the player's other devices. Two devices may both pass a
// round's end before they sync, and only then learn what was counted or bought on the other one.
namespace RoundBook {

// Sorted by start.
using List = std::vector<EventEntries>;

// Returns the start of the stored round, or DateTime::Min() if there is none.
DateTime StartOfStored(const LiveEvent& event);
// Call this before another round replaces the stored one. Keeps the stored round, or the fact that there is none.
// Without a network the clock may be wrong, so this is done for every event. Otherwise it is done only for events whose
// rounds are shared.
void KeepStored(const LiveEvent& event);
// Keeps `round` as an ended one. Replaces an entry with the same start.
void KeepEnded(const LiveEvent& event, const EventEntries& round);
// Looks for interrupted rounds that begin at `first` or later and whose time has come, and replaces the stored round by
// the latest one. The stored round is kept here, except if its levels or points count for the other round anyway.
// Returns false if there is no such round, or if a race's prize waits to be claimed.
bool ResumeInterrupted(const LiveEvent& event, DateTime first);
// Moves purchases from future rounds to the stored round.
void BringBackBought(const LiveEvent& event);
// Calls `change` for each round that is kept here, and stores the results.
void Change(const LiveEvent& event, const std::function<void(EventEntries&)>& change);
// Call this when the server has told the time. Removes the rounds before `first`, which have ended, and pays contests
// that were won. Rounds that are shared stay here, because SharedEvents pays them.
void PayEarlier(const LiveEvent& event, DateTime first);
void Forget(const LiveEvent& event);

// Whether the player's other devices get the ended rounds.
bool AreShared(const LiveEvent& event);
// Returns the ended rounds that are shared.
List SharedEndedRounds(const LiveEvent& event);
// Returns the shared ended round that was running at `moment`, or an empty record if there is none.
EventEntries EndedRoundAt(const LiveEvent& event, DateTime moment);
// Adds the ended rounds to the event's record for the cloud save. EndedRoundsIn reads them from there.
void AddTo(const LiveEvent& event, EventEntries& record);
List EndedRoundsIn(const LiveEvent& event, const EventEntries& record);

}  // namespace RoundBook
