#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class Reading;
namespace Json {
class Node;
}

// A length of time in ticks of 100 ns; may be negative.
class TimeSpan {
 public:
  static constexpr int64_t kTicksPerMillisecond = 10'000;
  static constexpr int64_t kTicksPerSecond = 1000 * kTicksPerMillisecond;
  static constexpr int64_t kTicksPerMinute = 60 * kTicksPerSecond;
  static constexpr int64_t kTicksPerHour = 60 * kTicksPerMinute;
  static constexpr int64_t kTicksPerDay = 24 * kTicksPerHour;

  constexpr TimeSpan() = default;
  constexpr TimeSpan(int hours, int minutes, int seconds) : TimeSpan(0, hours, minutes, seconds) {}
  constexpr TimeSpan(int days, int hours, int minutes, int seconds)
      : ticks(days * kTicksPerDay + hours * kTicksPerHour + minutes * kTicksPerMinute + seconds * kTicksPerSecond) {}

  static constexpr TimeSpan Zero() { return {}; }
  static constexpr TimeSpan FromTicks(int64_t ticks) {
    TimeSpan span;
    span.ticks = ticks;
    return span;
  }
  static constexpr TimeSpan FromMilliseconds(double count) { return Of(count, kTicksPerMillisecond); }
  static constexpr TimeSpan FromSeconds(double count) { return Of(count, kTicksPerSecond); }
  static constexpr TimeSpan FromMinutes(double count) { return Of(count, kTicksPerMinute); }
  static constexpr TimeSpan FromHours(double count) { return Of(count, kTicksPerHour); }
  static constexpr TimeSpan FromDays(double count) { return Of(count, kTicksPerDay); }

  constexpr int64_t Ticks() const { return ticks; }
  // These five return the parts that a countdown shows: 26 hours have 1 day and 2 hours. In a negative span the parts
  // are negative too.
  constexpr int Days() const { return int(ticks / kTicksPerDay); }
  constexpr int Hours() const { return int(ticks / kTicksPerHour % 24); }
  constexpr int Minutes() const { return int(ticks / kTicksPerMinute % 60); }
  constexpr int Seconds() const { return int(ticks / kTicksPerSecond % 60); }
  constexpr int Milliseconds() const { return int(ticks / kTicksPerMillisecond % 1000); }

  constexpr double TotalDays() const { return double(ticks) / kTicksPerDay; }
  constexpr double TotalHours() const { return double(ticks) / kTicksPerHour; }
  constexpr double TotalMinutes() const { return double(ticks) / kTicksPerMinute; }
  constexpr double TotalSeconds() const { return double(ticks) / kTicksPerSecond; }
  constexpr double TotalMilliseconds() const { return double(ticks) / kTicksPerMillisecond; }

  constexpr TimeSpan Abs() const { return ticks < 0 ? -*this : *this; }
  constexpr TimeSpan operator-() const { return FromTicks(-ticks); }
  constexpr TimeSpan operator+(TimeSpan other) const { return FromTicks(ticks + other.ticks); }
  constexpr TimeSpan operator-(TimeSpan other) const { return FromTicks(ticks - other.ticks); }
  constexpr TimeSpan operator%(TimeSpan other) const { return FromTicks(other.ticks ? ticks % other.ticks : 0); }
  constexpr TimeSpan operator*(double factor) const { return Of(factor, ticks); }
  constexpr double operator/(TimeSpan other) const { return double(ticks) / double(other.ticks); }
  constexpr TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
  constexpr TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
  constexpr auto operator<=>(const TimeSpan&) const = default;

  // Returns "[-][d.]hh:mm:ss[.fffffff]", for example "1.12:00:00" for 36 hours. JSON contains the same text, or a
  // number of seconds.
  std::string ToText() const;
  // Writes the span as `form` says. d, h, m and s are days, hours, minutes and seconds; doubled they have two digits. f
  // are digits of the second. All other characters are copied, and so is text in single quotes or a character after a
  // backslash: "hh:mm:ss", "d'd' h'h'". A minus sign isn't written.
  std::string ToText(std::string_view form) const;
  // Reads "[-][d.]h:m[:s[.f]]" or a whole number of days. Returns nullopt for any other text.
  static std::optional<TimeSpan> Parse(std::string_view text);

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

 private:
  // If `count` is a whole number, the result is exact. It is limited to about ten thousand years, so that adding it to
  // a date can't overflow.
  static constexpr TimeSpan Of(double count, int64_t unit) {
    constexpr int64_t kMax = 3'660'000 * kTicksPerDay;
    const double rough = count * double(unit);
    if (!(rough > -double(kMax) && rough < double(kMax))) return FromTicks(rough > 0 ? kMax : rough < 0 ? -kMax : 0);
    if (unit == 0) return {};
    const auto whole = int64_t(count);
    const double rest = (count - double(whole)) * double(unit);
    return FromTicks(whole * unit + int64_t(rest + (rest < 0 ? -0.5 : 0.5)));
  }

  int64_t ticks = 0;
};
