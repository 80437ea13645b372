#pragma once

#include "engine/time/DateTime.h"
#include "game/liveops/framework/schedule/EventDayData.h"

// Days of the events' calendar.
namespace EventDays {

constexpr int FromTo(Weekday from, Weekday to) { return (int(to) - int(from) + 7) % 7; }
DateTime MidnightIn(int days);
// The latest midnight that began such a day.
DateTime StartOfLatest(Weekday day);

}  // namespace EventDays
