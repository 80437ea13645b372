/*
 * Does the calendar arithmetic of DateTime with cctz. A moment is a number of ticks since the
 * start of year 1, which Civil turns into calendar fields and the constructor turns back.
 * Conversions between UTC and local time go through LocalOffset, which looks up the current
 * device's zone at each call, so results can change with the device.
 */
#include "engine/time/DateTime.h"

#include <cctz/civil_time.h>
#include <cctz/time_zone.h>

#include "engine/run/Device.h"

namespace {

constexpr int kMonthsInYear = 12;
constexpr int kDaysInWeek = 7;
constexpr int kYearAfterLast = 10'000;
constexpr cctz::civil_second kFirstSecond(1, 1, 1);

cctz::civil_second Civil(DateTime moment) { return kFirstSecond + moment.Ticks() / TimeSpan::kTicksPerSecond; }

// Returns UTC if the system doesn't know the name of the device's time zone.
cctz::time_zone DeviceZone() {
  cctz::time_zone zone;
  cctz::load_time_zone(Device::Current().timeZone, &zone);
  return zone;
}

int64_t UnitsSinceEpoch(DateTime moment, int64_t unit) {
  // Every kind except Local counts as UTC here, whereas ToUtc takes every kind except Utc as
  // local.
  const DateTime utc = moment.GetKind() == DateTime::Kind::Local ? moment.ToUtc() : moment;
  // Each side is divided before the subtraction, which rounds down before 1970 too: half a second
  // before the epoch gives -1, not 0.
  return utc.Ticks() / unit - DateTime::UnixEpoch().Ticks() / unit;
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Kind kind) {
  // Fields out of range carry over, so month 13 is January of the next year.
  const cctz::civil_second civil(year, month, day, hour, minute, second);
  const cctz::civil_second bounded = std::clamp(civil, kFirstSecond, cctz::civil_second(kYearAfterLast));
  *this = FromTicks((bounded - kFirstSecond) * TimeSpan::kTicksPerSecond, kind);
}

bool DateTime::IsLeapYear(int year) { return DaysInMonth(year, 2) == 29; }

// Day 0 of the next month is the last day of this one. Months outside 1 to 12 work too, which
// AddMonths needs.
int DateTime::DaysInMonth(int year, int month) { return cctz::civil_day(year, month + 1, 0).day(); }

int64_t DateTime::Unix() const { return UnitsSinceEpoch(*this, TimeSpan::kTicksPerSecond); }
int64_t DateTime::UnixMilliseconds() const { return UnitsSinceEpoch(*this, TimeSpan::kTicksPerMillisecond); }

int DateTime::Year() const { return int(Civil(*this).year()); }
int DateTime::Month() const { return Civil(*this).month(); }
int DateTime::Day() const { return Civil(*this).day(); }
int DateTime::DayOfYear() const { return cctz::get_yearday(cctz::civil_day(Civil(*this))); }

int DateTime::WeekOfYear() const {
  // A week belongs to the year of its Thursday. Friday, 1 January 2027 has its Thursday on 31
  // December 2026, day 365, so it is in week 53.
  const DateTime thursday = StartOfWeek().AddDays(int(Weekday::Thursday) - int(Weekday::Monday));
  return (thursday.DayOfYear() - 1) / kDaysInWeek + 1;
}

DateTime DateTime::StartOfWeek(Weekday first) const {
  // Adding 7 keeps the remainder from being negative. With Monday first, a Sunday goes back six
  // days.
  return Date().AddDays(-((int(DayOfWeek()) - int(first) + kDaysInWeek) % kDaysInWeek));
}

DateTime DateTime::AddMonths(int count) const {
  const int month = Month() + count;
  // The day is cut to the length of the target month: 31 January 2026 plus 13 months is 28
  // February 2027. TimeOfDay is added separately to keep fractions of a second.
  return DateTime(Year(), month, std::min(Day(), DaysInMonth(Year(), month))).As(kind) + TimeOfDay();
}

DateTime DateTime::AddYears(int count) const { return AddMonths(count * kMonthsInYear); }

DateTime DateTime::ToLocal() const { return kind == Kind::Local ? *this : (*this + LocalOffset()).As(Kind::Local); }

DateTime DateTime::ToUtc() const {
  return kind == Kind::Utc ? *this : (*this - As(Kind::Local).LocalOffset()).As(Kind::Utc);
}

TimeSpan DateTime::LocalOffset() const {
  const cctz::civil_second civil = Civil(*this);
  // Reads the clock's fields as if they were UTC. For a local 14:00 in a zone two hours ahead, the
  // real moment is 12:00 UTC, and the difference is the offset.
  const auto asUtc = cctz::convert(civil, cctz::utc_time_zone());
  if (kind != Kind::Local) return TimeSpan::FromSeconds(DeviceZone().lookup(asUtc).offset);
  // When summer time begins, the clock skips an hour, in some countries the one after midnight. A time in that hour
  // gets the offset that was valid before.
  return TimeSpan::FromSeconds(double((asUtc - DeviceZone().lookup(civil).pre).count()));
}
