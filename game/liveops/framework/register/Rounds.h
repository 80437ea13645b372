#pragma once

#include "game/liveops/framework/register/LiveEvents.h"

// What an event stores belongs to a round: a day, a week, a pass's month. It is never wiped. When another round has
// come, the event first pays what the last one owes.
namespace Rounds {

// The event goes on in the present round. Whoever reads or counts calls this first. True when it was in another one.
bool Follow(AllEvents event);
// IsOver and Begin do what Follow does in two steps, for who has to wait for something in between.
bool IsOver(AllEvents event);
void Begin(AllEvents event);
// The same for one that stores its first round itself.
void BeginWith(AllEvents event, const std::function<void()>& begin);
// For an event that begins its rounds itself, before it does.
void Leave(AllEvents event);
// What a wrong clock has left goes on, if its time has come.
void Resume(AllEvents event);
// The same in place of a contest that has no time yet. Its points are those of the one that goes on, if won in it.
bool GoOn(const LiveEvent& event, bool isWonInIt);
// The same for all, as the game starts and as the server tells the time.
void FollowClock();
// For an event that keeps no calendar in the register: whether `present` has followed the stored round. Never while the
// clock is in doubt, and not backwards in time: whose clock is behind what is stored goes on in that round, for at most
// its length.
bool IsOver(AllEvents event, DateTime stored, const Payouts::Round& present);
// The one to which belongs what is stored.
Payouts::Round Stored(AllEvents event);
// A gift of it, which a player gets once, however many devices he has. Who claims it pays it too.
bool IsPaid(AllEvents event, std::string_view gift);
void Claim(AllEvents event, std::string_view gift, const Payouts::Items& items);

// The player has been told what came of a contest, and its group goes.
void Close(AllEvents event);

}  // namespace Rounds
