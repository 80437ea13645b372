#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/time/DateTime.h"

struct TimeParts {
  static TimeParts Of(TimeSpan span) { return {span.Days(), span.Hours(), span.Minutes(), span.Seconds()}; }
  bool operator==(const TimeParts&) const = default;
  TimeSpan Span() const { return {days, hours, minutes, seconds}; }

  int days = 0;
  int hours = 0;
  int minutes = 0;
  int seconds = 0;
};

// Countdowns that survive a restart: a moment of the game's clock, stored as ticks under the feature's own key.
namespace GlobalTimerScript {

struct Countdown {
  // Minutes and seconds only: "05:03 ".
  std::string text = "00";
  bool finished = true;
  TimeParts parts;
};

void SetTimer(std::string_view TimerKey);
void SetTimer(std::string_view TimerKey, DateTime dateTimerEnd);
void SetTimer(std::string_view TimerKey, int eventTimeInMintues);
// None when the key is missing or holds no number.
std::optional<DateTime> StoredMoment(std::string_view TimerKey);

// To a stored end. It never counts as finished while the device's clock is not trusted.
Countdown GetTimer(std::string_view TimerKey);
// To so many minutes after a stored start.
Countdown GetTimer(std::string_view TimerKey, int TimerMinutes);
// To the next midnight. Whatever ends with the day shows this, so that no two screens differ.
TimeParts GetTimer24();

}  // namespace GlobalTimerScript

// The moment of its making, to the second.
struct MyDateData {
  MyDateData();
  static DateTime CurrentDate();
  DateTime MyDate() const { return {Year, Month, Day, Hour, Minute, Second}; }

  int Year;
  int Month;
  int Day;
  int Hour;
  int Minute;
  int Second;
};

namespace DateSubstractor {

struct Date : MyDateData {
  DateTime MyStartDate() const { return MyDate(); }
};

inline TimeParts GetTimeFromTwoDates(DateTime date1, DateTime date2) { return TimeParts::Of(date1 - date2); }

}  // namespace DateSubstractor

namespace TimeStringContants {

inline constexpr char Space[] = " ";
inline constexpr char TimeSeparator[] = ":";
inline constexpr char DoubleDigitFormatter[] = "00";
inline constexpr char DaySuffix[] = "d";
inline constexpr char HourSuffix[] = "h";
inline constexpr char MinuteSuffix[] = "m";
inline constexpr char SecondSuffix[] = "s";
inline constexpr char Unavailable[] = "Unavailable";
inline constexpr char ComingSoon[] = "Coming Soon";
inline constexpr char Available[] = "Available";

}  // namespace TimeStringContants
