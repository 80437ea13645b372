#pragma once

#include <array>
#include <string_view>

#include "engine/objects/Enum.h"

// How a duration is written:
//   Default: "2 days 5 hours"
//   Short and SingleChar: "2d 5h"
//   Stopwatch: "05:03"
NAMED_ENUM(TimeFormatEnum, Default = 0, Short = 1, SingleChar = 2, Stopwatch = 3);

enum class TimeSpanKeyEnum { None = 0, Second = 1, Minute = 2, Hour = 3, Day = 4 };

// The rules by which one TimeFormatEnum writes a duration.
struct I_FormatProviderTime {
  // The text keys for days, hours, minutes and seconds, with texts such as "{0}d". If a key is empty, the number is
  // written with two digits.
  std::array<std::string_view, 4> UnitKeys;
  std::string_view Separator = " ";
  bool HideZero = true;
};

namespace TimeFormatExtensions {

// Returns null if `format` has an invalid value.
const I_FormatProviderTime* GetTimeFormatProvider(TimeFormatEnum format);

}  // namespace TimeFormatExtensions
