#pragma once

#include "engine/objects/Enum.h"
#include "engine/time/TimeSpan.h"

NAMED_ENUM(Weekday, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday);

// A date with a time of day, in ticks of 100 ns since the year 1. Sums stop at Min and Max. Clock::Utc tells the time.
class DateTime {
 public:
  // A label that ToUtc, ToLocal and the texts heed. Comparing and subtracting look at the ticks only.
  enum class Kind : uint8_t { Unspecified, Utc, Local };

  constexpr DateTime() = default;
  // Parts beyond their range carry over: month 13 is January of the next year, day 0 the last of the month before.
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
  // A local moment is turned into UTC first; any other is taken as UTC.
  int64_t Unix() const;
  int64_t UnixMilliseconds() const;

  int Year() const;
  // Months, days and the days of the year count from 1.
  int Month() const;
  int Day() const;
  int DayOfYear() const;
  // Sunday is 0.
  constexpr Weekday DayOfWeek() const { return Weekday((ticks / TimeSpan::kTicksPerDay + 1) % 7); }
  // As ISO 8601 counts: weeks begin on Monday, and the first one holds the 4th of January.
  int WeekOfYear() const;
  constexpr int Hour() const { return TimeOfDay().Hours(); }
  constexpr int Minute() const { return TimeOfDay().Minutes(); }
  constexpr int Second() const { return TimeOfDay().Seconds(); }
  constexpr int Millisecond() const { return TimeOfDay().Milliseconds(); }
  constexpr TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(ticks % TimeSpan::kTicksPerDay); }
  // The midnight at which this day, or this week, began.
  constexpr DateTime Date() const { return *this - TimeOfDay(); }
  DateTime StartOfWeek(Weekday first = Weekday::Monday) const;

  constexpr DateTime AddTicks(int64_t count) const { return FromTicks(ticks + count, kind); }
  constexpr DateTime AddMilliseconds(double count) const { return *this + TimeSpan::FromMilliseconds(count); }
  constexpr DateTime AddSeconds(double count) const { return *this + TimeSpan::FromSeconds(count); }
  constexpr DateTime AddMinutes(double count) const { return *this + TimeSpan::FromMinutes(count); }
  constexpr DateTime AddHours(double count) const { return *this + TimeSpan::FromHours(count); }
  constexpr DateTime AddDays(double count) const { return *this + TimeSpan::FromDays(count); }
  // A day that the new month lacks becomes its last one.
  DateTime AddMonths(int count) const;
  DateTime AddYears(int count) const;

  constexpr DateTime operator+(TimeSpan span) const { return AddTicks(span.Ticks()); }
  constexpr DateTime operator-(TimeSpan span) const { return AddTicks(-span.Ticks()); }
  constexpr TimeSpan operator-(DateTime other) const { return TimeSpan::FromTicks(ticks - other.ticks); }
  constexpr DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
  constexpr DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
  constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
  constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }

  // Keeps the ticks, and changes only the label.
  constexpr DateTime As(Kind other) const { return FromTicks(ticks, other); }
  // By the time zone of the Device as it was at that moment. An unspecified one is taken as being of the other kind.
  DateTime ToLocal() const;
  DateTime ToUtc() const;
  // Local time less UTC, at this moment.
  TimeSpan LocalOffset() const;

  // Forms are made of yyyy yy, MMMM MMM MM M, dddd ddd (English names) dd d, HH H, hh h with tt, mm m, ss s, f to
  // fffffff (F: without trailing zeros), zzz (the offset) and K ("Z", the offset or nothing, by the kind). What stands
  // in single quotes or behind a backslash, and all else, shows as written. One letter alone names a whole form: "o"
  // (round trip), "s" (sortable), "u", "r" (as in web headers), "d", "t", "T", "g", "G". The region never matters.
  std::string ToText(std::string_view form = "yyyy-MM-dd HH:mm:ss") const;
  // A text with "Z" or an offset gives that moment in UTC. None when the text does not fit or there is no such date.
  static std::optional<DateTime> Parse(std::string_view text, std::string_view form);
  // Tries the usual forms: ISO 8601 with "T" or a space, "MM/dd/yyyy" and "dd.MM.yyyy" with or without a time, "r".
  static std::optional<DateTime> Parse(std::string_view text);

  // JSON holds "2026-03-01T12:00:00Z", with as many digits of the second as it takes. A number is read as ticks.
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

 private:
  static constexpr int64_t kDaysBeforeUnix = 719'162;
  // The end of the year 9999.
  static constexpr int64_t kMaxTicks = 3'652'059 * TimeSpan::kTicksPerDay - 1;

  int64_t ticks = 0;
  Kind kind = Kind::Unspecified;
};
