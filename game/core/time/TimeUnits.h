#pragma once

#include <string>

#include "engine/time/TimeSpan.h"

// Durations in the player's language. Each form, as in "{0}h {1}m", is a term.
namespace TimeUnits {

// What labels show of timers, everywhere in the game: one unit ("3d", "29h", "29m"), and a clock in the last ten
// minutes.
std::string Left(TimeSpan left);
// Where the countdown is the point, it tells the smaller unit too: "11h 20m", "29:41".
std::string Countdown(TimeSpan left);
// The two largest units: "3d 12h", "5h 3m", "4m 9s", "9s".
std::string Exact(TimeSpan duration);
// "just now", "48 min ago".
std::string Ago(TimeSpan since);
// "30m", "3h", "5h 45m": how long a reward lasts.
std::string Minutes(int minutes);

}  // namespace TimeUnits
