#pragma once

#include <array>
#include <string_view>

#include "engine/objects/Enum.h"

// "2 days 5 hours", "2 d 5 hrs", "2d 5h", "05:03".
enum class TimeFormatEnum { Default = 0, Short = 1, SingleChar = 2, Stopwatch = 3 };
ENUM_NAMES(TimeFormatEnum, Default, Short, SingleChar, Stopwatch);

enum class TimeSpanKeyEnum { None = 0, Second = 1, Minute = 2, Hour = 3, Day = 4 };

// How one format writes a duration.
struct I_FormatProviderTime {
  // Plural and singular of day, hour, minute and second.
  std::array<std::string_view, 8> UnitKeys;
  // Whether those are terms, and not the units themselves.
  bool UnitsAreTerms = false;
  std::string_view BaseFormat = "[[Separator]][[Amount]] [[Unit]]";
  std::string_view Separator = " ";
  std::string_view NumberFormat = "D";
  std::string_view TimeOrderFormat = "[[Day]][[Hour]][[Minute]][[Second]]";
  bool HideZero = true;
};

namespace TimeFormatExtensions {

// None for a value that is no format.
const I_FormatProviderTime* GetTimeFormatProvider(TimeFormatEnum format);

}  // namespace TimeFormatExtensions
