#pragma once

#include <functional>
#include <optional>

#include "game/ports/ServerClockPort.h"

// Deals with a clock that is behind the last known time of the server. A device can have one when it starts without a
// network. What begins then gets a start that is too early, and is moved as soon as the clock is right. That works even
// if the game was restarted in between.
namespace ClockBehind {

// Whether `now` is hours behind the last known time of the server. Null if the server has never told its time.
std::optional<bool> IsBehind(DateTime now);
// Call this when the game starts. If the clock was behind at earlier starts and is right now, returns the leap by which
// everything that began meanwhile must be moved. Otherwise returns null.
std::optional<ClockLeap> Begin(DateTime now);
// Returns when the game first started with this clock, in the clock's own time. Null if the clock isn't behind.
std::optional<DateTime> Since();
// Call this regularly until the server has told its time. Stores how far a clock that is behind has come.
void NoteTime(DateTime now);
void NoteServerTime(DateTime now);
// Calls `run`. If the clock is behind, the game's clock shows the last known time of the server during the call.
void AtKnownTime(const std::function<void()>& run);
// Call this when everything has been moved. Forgets that the clock was behind.
void End();

}  // namespace ClockBehind
