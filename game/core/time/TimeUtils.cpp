/*
 * Converts between DateTime and Unix numbers, and writes a number of seconds as a clock. The
 * conversions to numbers measure the distance from EpochStart.
 */
#include "game/core/time/TimeUtils.h"

#include <cmath>

#include "engine/json/Format.h"

namespace TimeUtils {

int64_t DateTimeToSeconds(DateTime date) { return std::llrint((date - EpochStart).TotalSeconds()); }
int64_t DateTimeToMilliseconds(DateTime date) { return std::llrint((date - EpochStart).TotalMilliseconds()); }
DateTime SecondsToDateTime(int64_t seconds) { return DateTime::FromUnix(seconds); }
DateTime MillisecondsToDateTime(int64_t milliseconds) { return DateTime::FromUnixMilliseconds(milliseconds); }
DateTime SecondsToLocalDateTime(int64_t seconds) { return SecondsToDateTime(seconds).ToLocal(); }

std::string SecondsToString(int64_t time, std::string_view seperater) {
  const int64_t hours = time / 3600;
  const int64_t minutes = time % 3600 / 60;
  const int64_t seconds = time % 60;
  // The hours choose the form: 3725 splits into 1, 2 and 5 and gives "1:02:05", while 59 has no
  // hours and gives "0:59".
  return Format(hours > 0 ? "{1}{0}{2:00}{0}{3:00}" : "{2}{0}{3:00}", seperater, hours, minutes, seconds);
}

}  // namespace TimeUtils
