#pragma once

#include <algorithm>
#include <string>

#include "engine/json/Format.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/TimeUnits.h"

// For an event that keeps its own time: "02d 05h", "05h 45m", "45m 09s".
inline std::string EventCountdownText(const TimeParts& left) {
  if (left.days > 0) return TimeUnits::Format("{0:00}d {1:00}h", left.days, left.hours);
  if (left.hours > 0) return TimeUnits::Format("{0:00}h {1:00}m", left.hours, left.minutes);
  return TimeUnits::Format("{0:00}m {1:00}s", std::max(left.minutes, 0), std::max(left.seconds, 0));
}
