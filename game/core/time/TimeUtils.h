#pragma once

#include <string>

#include "engine/time/DateTime.h"

namespace TimeUtils {

inline constexpr DateTime EpochStart = DateTime::UnixEpoch();

// These two round to the nearest whole number, and halves to the even one.
int64_t DateTimeToSeconds(DateTime date);
int64_t DateTimeToMilliseconds(DateTime date);
DateTime SecondsToDateTime(int64_t seconds);
DateTime MillisecondsToDateTime(int64_t milliseconds);
DateTime SecondsToLocalDateTime(int64_t seconds);

// Returns for example "0:59", "10:00" or "1:02:05".
std::string SecondsToString(int64_t time, std::string_view seperater = ":");

}  // namespace TimeUtils
