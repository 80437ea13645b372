#include "game/shell/localisation/I_FormatProviderTime.h"

namespace {

constexpr I_FormatProviderTime TimeFormatDefault{
    .UnitKeys = {"ui.time.day.plural", "ui.time.day.singular", "ui.time.hour.plural", "ui.time.hour.singular",
                 "ui.time.minute.plural", "ui.time.minute.singular", "ui.time.second.plural",
                 "ui.time.second.singular"},
    .UnitsAreTerms = true};
constexpr I_FormatProviderTime TimeFormatShortProvider{
    .UnitKeys = {"ui.time.short.day.plural", "ui.time.short.day.singular", "ui.time.short.hour.plural",
                 "ui.time.short.hour.singular", "ui.time.short.minute.plural", "ui.time.short.minute.singular",
                 "ui.time.short.second.plural", "ui.time.short.second.singular"},
    .UnitsAreTerms = true};
constexpr I_FormatProviderTime TimeSingleCharFormatProvider{.UnitKeys = {"d", "d", "h", "h", "m", "m", "s", "s"},
                                                            .BaseFormat = "[[Separator]][[Amount]][[Unit]]"};
constexpr I_FormatProviderTime TimeStopwatchFormatProvider{
    .UnitKeys = {}, .BaseFormat = "[[Separator]][[Amount]]", .Separator = ":", .NumberFormat = "D2", .HideZero = false};

}  // namespace

const I_FormatProviderTime* TimeFormatExtensions::GetTimeFormatProvider(TimeFormatEnum format) {
  switch (format) {
    case TimeFormatEnum::Default: return &TimeFormatDefault;
    case TimeFormatEnum::Short: return &TimeFormatShortProvider;
    case TimeFormatEnum::SingleChar: return &TimeSingleCharFormatProvider;
    case TimeFormatEnum::Stopwatch: return &TimeStopwatchFormatProvider;
  }
  return nullptr;
}
