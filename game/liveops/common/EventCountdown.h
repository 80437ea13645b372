#pragma once

#include <algorithm>
#include <string>

#include "engine/json/Format.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/TimeUnits.h"

// For an event that keeps its own time.
inline std::string EventCountdownText(const TimeParts& left) { return TimeUnits::Left(left.Span()); }
