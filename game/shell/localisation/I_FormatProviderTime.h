#pragma once

#include <array>
#include <string_view>

#include "engine/objects/Enum.h"

// "2 days 5 hours", twice "2d 5h", "05:03".
NAMED_ENUM(TimeFormatEnum, Default = 0, Short = 1, SingleChar = 2, Stopwatch = 3);

enum class TimeSpanKeyEnum { None = 0, Second = 1, Minute = 2, Hour = 3, Day = 4 };

// How one format writes a duration.
struct I_FormatProviderTime {
  // The terms for a number of days, hours, minutes and seconds, as in "{0}d". Without them two digits show.
  std::array<std::string_view, 4> UnitKeys;
  std::string_view Separator = " ";
  bool HideZero = true;
};

namespace TimeFormatExtensions {

// None for a value that is no format.
const I_FormatProviderTime* GetTimeFormatProvider(TimeFormatEnum format);

}  // namespace TimeFormatExtensions
