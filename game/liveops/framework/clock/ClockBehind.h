#pragma once

#include <functional>
#include <optional>

#include "game/ports/ServerClockPort.h"

// A device that starts without a network may have a clock that is behind what the server has told before. What begins
// by it goes along once the clock is right, though the game may have ended before.
namespace ClockBehind {

// By what the server has told last, if it ever has.
std::optional<bool> IsBehind(DateTime now);
// As the game starts. After earlier starts with such a clock, to one that is believed, it is a leap.
std::optional<ClockLeap> Begin(DateTime now);
// Since when it has gone on, at this start and those before.
std::optional<DateTime> Since();
// Now and then, until the server tells the time.
void NoteTime(DateTime now);
void NoteServerTime(DateTime now);
// Runs that at the time which the server has told last, if the clock is behind it.
void AtKnownTime(const std::function<void()>& run);
// Everybody has followed the leap.
void End();

}  // namespace ClockBehind
