#pragma once

#include "engine/time/DateTime.h"
#include "game/liveops/framework/schedule/EventDayData.h"

// Calculates with the UTC days of the game's clock.
namespace EventDays {

constexpr int DaysBetween(Weekday from, Weekday to) { return (int(to) - int(from) + 7) % 7; }
// Returns the midnight at which a day begins. 0 is today, 1 is tomorrow.
DateTime MidnightIn(int days);
// Returns the midnight at which this weekday last began. On a Tuesday, the result for Tuesday is today's midnight.
DateTime StartOfLatest(Weekday day);

}  // namespace EventDays
