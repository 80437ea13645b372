#pragma once

#include <string>

#include "engine/time/TimeSpan.h"

// Writes durations for labels, in the player's language. Each format has text keys, such as "time.left.daysAndHours". A
// label with a format of its own, such as "14 : 05", writes it itself. For a label that counts down by itself, use
// BaseTimer, SimpleTimeUI or UI_TimeDifference in game/shell/localisation/.
namespace DurationText {

// The usual format for countdowns: "02d 05h", "23h 59m", "07m 05s".
std::string Left(TimeSpan left);
// Without leading zeros, for example for the daily reward: "2d 5h", "5h 12m", "48m 3s".
std::string Plain(TimeSpan left);
// Only for the countdown of a single VIP pass: "01 d 05h", "03 h 10m", "45 m 00s".
std::string Apart(TimeSpan left);
// For the wait until the player may ask for something in a chat again: "03:59:59", or with days "01:02:03:04".
std::string Clock(TimeSpan left);
// For the time since something has happened: "2d 3h", "1h 5m", "1m 30s", "43s". Below a minute, the seconds are rounded
// up.
std::string Passed(TimeSpan since);
// The age of a message, for example "1h 5m ago".
std::string Ago(TimeSpan since);

}  // namespace DurationText
