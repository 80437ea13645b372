#pragma once

#include "engine/objects/Enum.h"
#include "engine/time/TimeSpan.h"

NAMED_ENUM(Weekday, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday);

// A date with a time of day, in ticks of 100 ns since the year 1. Calculations stop at Min and Max. Clock::Utc returns
// the present time.
class DateTime {
 public:
  // Says in which time zone the date is meant. Conversions between zones and to text depend on it, but comparing and
  // subtracting only use the ticks.
  enum class Kind : uint8_t { Unspecified, Utc, Local };

  constexpr DateTime() = default;
  // Numbers out of range carry over: month 13 is January of the next year, and day 0 is the last day of the month
  // before.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::Unspecified);

  static constexpr DateTime FromTicks(int64_t ticks, Kind kind = Kind::Unspecified) {
    DateTime moment;
    moment.ticks = ticks < 0 ? 0 : ticks > kMaxTicks ? kMaxTicks : ticks;
    moment.kind = kind;
    return moment;
  }
  static constexpr DateTime Min() { return {}; }
  static constexpr DateTime Max() { return FromTicks(kMaxTicks); }
  static constexpr DateTime UnixEpoch() { return FromTicks(kDaysBeforeUnix * TimeSpan::kTicksPerDay, Kind::Utc); }
  static constexpr DateTime FromUnix(int64_t seconds) { return UnixEpoch().AddSeconds(double(seconds)); }
  static constexpr DateTime FromUnixMilliseconds(int64_t count) { return UnixEpoch().AddMilliseconds(double(count)); }
  static bool IsLeapYear(int year);
  static int DaysInMonth(int year, int month);

  constexpr int64_t Ticks() const { return ticks; }
  constexpr Kind GetKind() const { return kind; }
  // These two return the time since 1970. A Local date is converted to UTC first; any other counts as UTC.
  int64_t Unix() const;
  int64_t UnixMilliseconds() const;

  int Year() const;
  // These three count from 1.
  int Month() const;
  int Day() const;
  int DayOfYear() const;
  // Sunday is 0.
  constexpr Weekday DayOfWeek() const { return Weekday((ticks / TimeSpan::kTicksPerDay + 1) % 7); }
  // The week's number by ISO 8601: weeks begin on Monday, and week 1 contains January 4.
  int WeekOfYear() const;
  constexpr int Hour() const { return TimeOfDay().Hours(); }
  constexpr int Minute() const { return TimeOfDay().Minutes(); }
  constexpr int Second() const { return TimeOfDay().Seconds(); }
  constexpr int Millisecond() const { return TimeOfDay().Milliseconds(); }
  constexpr TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(ticks % TimeSpan::kTicksPerDay); }
  // These two return the midnight at which this day or this week began.
  constexpr DateTime Date() const { return *this - TimeOfDay(); }
  DateTime StartOfWeek(Weekday first = Weekday::Monday) const;

  constexpr DateTime AddTicks(int64_t count) const { return FromTicks(ticks + count, kind); }
  constexpr DateTime AddMilliseconds(double count) const { return *this + TimeSpan::FromMilliseconds(count); }
  constexpr DateTime AddSeconds(double count) const { return *this + TimeSpan::FromSeconds(count); }
  constexpr DateTime AddMinutes(double count) const { return *this + TimeSpan::FromMinutes(count); }
  constexpr DateTime AddHours(double count) const { return *this + TimeSpan::FromHours(count); }
  constexpr DateTime AddDays(double count) const { return *this + TimeSpan::FromDays(count); }
  // If the new month has no such day, these two return its last day: a month after January 31 is February 28 or 29.
  DateTime AddMonths(int count) const;
  DateTime AddYears(int count) const;

  constexpr DateTime operator+(TimeSpan span) const { return AddTicks(span.Ticks()); }
  constexpr DateTime operator-(TimeSpan span) const { return AddTicks(-span.Ticks()); }
  constexpr TimeSpan operator-(DateTime other) const { return TimeSpan::FromTicks(ticks - other.ticks); }
  constexpr DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
  constexpr DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
  constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
  constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }

  // Changes only the kind and keeps the ticks.
  constexpr DateTime As(Kind other) const { return FromTicks(ticks, other); }
  // These two convert by the device's time zone, with the offset that it had on that date. An Unspecified date counts
  // as UTC in ToLocal, and as local in ToUtc.
  DateTime ToLocal() const;
  DateTime ToUtc() const;
  // How far the device's time zone is ahead of UTC on this date.
  TimeSpan LocalOffset() const;

  // Writes the date in this form, whatever the device's region. `form` consists of:
  //   yyyy, yy     year                           HH, H    hour from 0 to 23
  //   MMMM, MMM    English name of the month      hh, h    hour from 1 to 12
  //   MM, M        month                          tt       AM or PM
  //   dddd, ddd    English name of the weekday    mm, m    minute
  //   dd, d        day                            ss, s    second
  //   zzz          offset from UTC                fff      digits of the second, up to 7; FFF drops zeros at the end
  //   K            "Z" for a Utc date, the offset for a Local one, nothing for others
  // All other characters are copied, and so is text in single quotes or a character after a backslash. One letter alone
  // stands for a whole form: "o" (round trip), "s" (sortable), "u", "r" (as in HTTP headers), "d", "t", "T", "g", "G".
  std::string ToText(std::string_view form = "yyyy-MM-dd HH:mm:ss") const;
  // Reads a text in this form; see ToText. If the text has "Z" or an offset, the result is in UTC. Returns nullopt if
  // the text doesn't fit the form, or if there is no such date.
  static std::optional<DateTime> Parse(std::string_view text, std::string_view form);
  // Tries the usual forms: ISO 8601 with "T" or a space, "MM/dd/yyyy" and "dd.MM.yyyy" with or without a time, and "r".
  static std::optional<DateTime> Parse(std::string_view text);

  // In JSON a date is a text such as "2026-03-01T12:00:00Z", with a fraction of the second if there is one. A number is
  // read as ticks.
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

 private:
  static constexpr int64_t kDaysBeforeUnix = 719'162;
  // The last tick of the year 9999.
  static constexpr int64_t kMaxTicks = 3'652'059 * TimeSpan::kTicksPerDay - 1;

  int64_t ticks = 0;
  Kind kind = Kind::Unspecified;
};
