#include "game/core/time/SavedDate.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "game/core/time/Timestamp.h"

namespace {

constexpr std::string_view kForm = "yyyy-MM-ddTHH:mm:ssZ";
constexpr std::string_view kMonthFirst = "M/d/yyyy";
constexpr std::string_view kMonthFirstRegions[] = {"US", "PH", "PR"};
constexpr std::string_view kDates[] = {"d/M/yyyy", kMonthFirst, "d.M.yyyy", "d. M. yyyy",
                                       "d-M-yyyy", "yyyy/M/d",  "yyyy-M-d", "yyyy. M. d."};
constexpr std::string_view kTimes[] = {" H:mm:ss", " h:mm:ss tt", " H.mm.ss"};
// Some systems write this narrow space before "AM" and "PM".
constexpr std::string_view kNarrowBlank = "\u202f";

std::optional<DateTime> ReadWithDate(std::string_view text, std::string_view date) {
  for (const std::string_view time : kTimes) {
    if (const auto moment = DateTime::Parse(text, Concat(date, time))) return moment;
  }
  return std::nullopt;
}

// Reads a date as it is written in the device's region. "3/4/2026" is 4 March in the USA, and 3 April in most other
// regions.
std::optional<DateTime> ReadRegional(std::string_view text) {
  if (std::ranges::count(kMonthFirstRegions, Device::Current().region) > 0) {
    if (const auto moment = ReadWithDate(text, kMonthFirst)) return moment;
  }
  for (const std::string_view date : kDates) {
    if (const auto moment = ReadWithDate(text, date)) return moment;
  }
  return DateTime::Parse(text);
}

}  // namespace

std::string SavedDate::Write(DateTime moment) { return moment.ToText(kForm); }

DateTime SavedDate::Read(std::string_view text) {
  std::optional<DateTime> moment = DateTime::Parse(text, kForm);
  if (!moment) moment = ReadRegional(Strings::Replace(text, kNarrowBlank, " "));
  return moment ? moment->As(DateTime::Kind::Utc) : Timestamp::GetServerDateTime();
}
