#pragma once

#include <string>

#include "engine/time/TimeSpan.h"

// How labels write durations, in the player's language: each form is a term. A label with a form of its own, such as
// "14 : 05", writes it itself. What counts by itself is a BaseTimer, a SimpleTimeUI or a UI_TimeDifference; they lie in
// game/shell/localisation.
namespace DurationText {

// Countdowns, unless another form is named here: "02d 05h", "23h 59m", "07m 05s".
std::string Left(TimeSpan left);
// Without leading zeros, as in the calendar of gifts: "2d 5h", "5h 12m", "48m 3s".
std::string Plain(TimeSpan left);
// The countdown of the single pass: "01 d 05h", "03 h 10m", "45 m 00s".
std::string Apart(TimeSpan left);
// Rests in chats: "03:59:59", with days "01:02:03:04".
std::string Clock(TimeSpan left);
// What has passed, with the second that has begun: "2d 3h", "1h 5m", "1m 30s", "43s".
std::string Passed(TimeSpan since);
// The age of a message: "1h 5m ago".
std::string Ago(TimeSpan since);

}  // namespace DurationText
