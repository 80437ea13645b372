#pragma once

#include <functional>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/liveops/framework/register/EventEntries.h"

// The rounds of an event that this device has left, besides the stored one. A round has ended if the game left it after
// its start and not in the future. Otherwise a wrong clock has interrupted it, and it goes on when its time comes.
//
// The ended rounds of an event with counts are shared with the player's other devices. Two devices may both pass a
// round's end before they sync, and only then learn what was counted or bought on the other one.
namespace RoundBook {

// Sorted by start.
using List = std::vector<EventEntries>;

// DateTime::Min() if no round is stored.
DateTime StartOfStored(const LiveEvent& event);
// Keeps the stored round, or the fact that there is none, before another one replaces it. Without a network the clock
// may be wrong, so every event's round is kept then. Otherwise only rounds that are shared.
void KeepStored(const LiveEvent& event);
// Keeps `round` as an ended one. Replaces the entry with the same start.
void KeepEnded(const LiveEvent& event, const EventEntries& round);
// Replaces the stored round by the latest interrupted one that begins at `first` or later and whose time has come. The
// stored one is kept here, except a race: its levels count for the other race. Returns false if there is no such round,
// or if a race's prize waits to be claimed.
bool ResumeInterrupted(const LiveEvent& event, DateTime first);
// Moves purchases from future rounds to the stored one.
void BringBackBought(const LiveEvent& event);
void Change(const LiveEvent& event, const std::function<void(EventEntries&)>& change);
// Call this when the server has told the time. Removes the rounds before `first`, which have ended, and pays contests
// that were won. Shared rounds stay; SharedEvents pays those.
void PayEarlier(const LiveEvent& event, DateTime first);
void Forget(const LiveEvent& event);

// Whether the player's other devices get the ended rounds.
bool AreShared(const LiveEvent& event);
// The shared rounds before the stored one.
List Earlier(const LiveEvent& event);
// Adds the ended rounds to the event's record in the cloud save; `In` reads them from there.
void AddTo(const LiveEvent& event, EventEntries& record);
List EndedRoundsIn(const LiveEvent& event, const EventEntries& record);

}  // namespace RoundBook
