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

// Countdowns that go on after a restart. Each feature stores a time under its own key of the local store. The time is
// from GameUtilities::Now, and stored as ticks.
namespace GlobalTimerScript {

struct Countdown {
  // Only minutes and seconds, for example "05:03 ". Hours and days are in `parts`.
  std::string text = "00";
  bool finished = true;
  TimeParts parts;
};

void SetTimer(std::string_view TimerKey);
void SetTimer(std::string_view TimerKey, DateTime dateTimerEnd);
void SetTimer(std::string_view TimerKey, int eventTimeInMintues);
// Returns std::nullopt if the key is missing or its text is no number.
std::optional<DateTime> StoredMoment(std::string_view TimerKey);

// Returns how long it is until the stored end. `finished` stays false while the device's clock is wrong.
Countdown GetTimer(std::string_view TimerKey);
// Returns how long it is until `TimerMinutes` after the stored start.
Countdown GetTimer(std::string_view TimerKey, int TimerMinutes);
// Returns how long it is until the next midnight. Use this for everything that ends with the day, so that all screens
// show the same time.
TimeParts GetTimer24();

}  // namespace GlobalTimerScript

// The game's time when this object was created, in whole seconds.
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
