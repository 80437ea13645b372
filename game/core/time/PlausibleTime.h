#pragma once

#include <string_view>

#include "engine/time/DateTime.h"

// Corrects times that were stored while the device's clock was ahead. Once the clock is right, they are still days in
// the future, and the player would have to wait for them.
namespace PlausibleTime {

// How far right clocks may differ, for example those of a player's devices.
inline constexpr TimeSpan kMaxDrift = TimeSpan::FromHours(1);

// Returns true if the server's time agrees with the game's. While the server's time is unknown, returns false and asks
// for it.
bool IsConfirmed();

// Returns the moment, but at most `most` from now, give or take kMaxDrift. For example, a gift can be at most 8 hours
// away: if it was stored as 3 days away, returns 8 hours from now. While IsConfirmed() is false, returns the moment
// unchanged, because the present clock may be the wrong one.
DateTime ClampFuture(DateTime moment, TimeSpan most);
// Like ClampFuture, but also stores a corrected moment under `key`. Call it each time you need the moment, so that it
// is corrected as soon as the server has told its time.
DateTime ClampStored(std::string_view key, DateTime moment, TimeSpan most);
// Corrects the moment that is stored under `key`.
void ClampStored(std::string_view key, TimeSpan most);

}  // namespace PlausibleTime
