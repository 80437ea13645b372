#pragma once

#include "game/liveops/framework/register/LiveEvents.h"

// Everything that an event stores belongs to a round: a day, a week, a pass's month. Never just delete it: when a new
// round begins, the event first pays what it owes for the last one.
namespace Rounds {

// Call this before you read or change an event's counts. Begins a new round if the stored one is over, and then returns
// true.
bool BeginIfOver(AllEvents event);
// These two are the steps of BeginIfOver, for code that must wait between them, for example for the cloud save.
bool IsOver(AllEvents event);
void Begin(AllEvents event);
// Runs `begin`, which stores a new round, and keeps the old one in the RoundBook. Unlike Begin it pays nothing, so call
// it only for an event that stores its first round itself.
void BeginWith(AllEvents event, const std::function<void()>& begin);
// Passes the stored round, if there is one, to RoundBook::KeepStored. Call this before you replace or delete a round
// without the functions above.
void KeepStored(AllEvents event);
// Goes on with a round that a wrong clock has interrupted, if its time has come.
void Resume(AllEvents event);
// Like Resume, but always replaces the stored round. Returns false if no interrupted round can go on. If `isWonInIt`,
// the stored points were won in the round that goes on, and are added to it.
bool ReplaceByInterrupted(const LiveEvent& event, bool isWonInIt);
// Calls Resume for all events, when the game starts and when the server has told the time.
void ResumeAll();
// For code that stores the start of a round itself: whether the round that began at `stored` is over, and `present` has
// begun. Always false while TimeCheck doesn't trust the clock. If the clock is behind, the stored round goes on, but at
// most for its usual length.
bool IsOver(AllEvents event, DateTime stored, const Payouts::Round& present);
// Returns the round to which the stored progress belongs.
Payouts::Round Stored(AllEvents event);
// These two are about a gift that the player gets once in the stored round, on all devices together. NoteClaimed only
// notes it: the caller pays.
bool IsPaid(AllEvents event, std::string_view gift);
void NoteClaimed(AllEvents event, std::string_view gift, const Payouts::Items& items);

// Ends a contest when the player has seen the result. Deletes the group of rivals and the points.
void EndContest(AllEvents event);

}  // namespace Rounds
