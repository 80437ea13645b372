/*
 * Holds the constant rules for writing durations and picks them by format. The returned pointers
 * refer to constants that last as long as the program, so callers must not delete them.
 */
#include "game/shell/localisation/I_FormatProviderTime.h"

namespace {

constexpr I_FormatProviderTime TimeFormatDefault{
    .UnitKeys = {"time.long.days", "time.long.hours", "time.long.minutes", "time.long.seconds"}};
constexpr I_FormatProviderTime TimeFormatShortProvider{
    .UnitKeys = {"time.days", "time.hours", "time.minutes", "time.seconds"}};
// Without text keys the units are bare two-digit numbers, and zeros stay, so that five minutes can
// end in ":00".
constexpr I_FormatProviderTime TimeStopwatchFormatProvider{.UnitKeys = {}, .Separator = ":", .HideZero = false};

}  // namespace

const I_FormatProviderTime* TimeFormatExtensions::GetTimeFormatProvider(TimeFormatEnum format) {
  switch (format) {
    case TimeFormatEnum::Default: return &TimeFormatDefault;
    case TimeFormatEnum::Short:
    case TimeFormatEnum::SingleChar: return &TimeFormatShortProvider;
    case TimeFormatEnum::Stopwatch: return &TimeStopwatchFormatProvider;
  }
  // Reached only by a number cast to the enum that names none of its values.
  return nullptr;
}
