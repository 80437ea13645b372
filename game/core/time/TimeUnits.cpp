/*
 * Turns durations into short texts, mostly by picking a term and filling in its numbers. The
 * functions test their limits from the largest unit down, so the order of the tests matters.
 * Numbers are cut, not rounded up. Countdown falls back on Left wherever it has nothing more exact
 * to show.
 */
#include "game/core/time/TimeUnits.h"

#include <algorithm>

#include "engine/json/Format.h"
#include "engine/ui/Terms.h"

namespace {

// Below two days the hours go on counting, so 47 hours are shown as hours, not as one day.
constexpr TimeSpan kFirstInDays = TimeSpan::FromDays(2);
constexpr TimeSpan kFirstAsClock = TimeSpan::FromMinutes(10);

}  // namespace

std::string TimeUnits::Left(TimeSpan left) {
  left = std::max(left, TimeSpan::Zero());
  if (left >= kFirstInDays) return Terms::Get("time.days", {left.Days()});
  // Hours() would leave out the full day: for 29 hours it is 5, while TotalHours() gives 29.
  if (left >= TimeSpan::FromHours(1)) return Terms::Get("time.hours", {int(left.TotalHours())});
  if (left >= kFirstAsClock) return Terms::Get("time.minutes", {left.Minutes()});
  return Format("{0}:{1:00}", left.Minutes(), left.Seconds());
}

std::string TimeUnits::Countdown(TimeSpan left) {
  if (left >= kFirstInDays || left < kFirstAsClock) return Left(left);
  if (left < TimeSpan::FromHours(1)) return Format("{0}:{1:00}", left.Minutes(), left.Seconds());
  // On a full hour the minutes are dropped, so 11:00:40 shows only 11 hours.
  if (left.Minutes() == 0) return Left(left);
  return Terms::Get("time.hoursAndMinutes", {int(left.TotalHours()), left.Minutes()});
}

std::string TimeUnits::Exact(TimeSpan duration) {
  duration = std::max(duration, TimeSpan::Zero());
  if (duration.Days() > 0) return Terms::Get("time.daysAndHours", {duration.Days(), duration.Hours()});
  if (duration.Hours() > 0) return Terms::Get("time.hoursAndMinutes", {duration.Hours(), duration.Minutes()});
  if (duration.Minutes() > 0) return Terms::Get("time.minutesAndSeconds", {duration.Minutes(), duration.Seconds()});
  return Terms::Get("time.seconds", {duration.Seconds()});
}

// A negative duration passes all three tests and reads as "just now".
std::string TimeUnits::Ago(TimeSpan since) {
  if (since >= TimeSpan::FromDays(1)) return Terms::Get("time.daysAgo", {since.Days()});
  if (since >= TimeSpan::FromHours(1)) return Terms::Get("time.hoursAgo", {since.Hours()});
  if (since >= TimeSpan::FromMinutes(1)) return Terms::Get("time.minutesAgo", {since.Minutes()});
  return Terms::Get("time.justNow");
}

std::string TimeUnits::Minutes(int minutes) {
  constexpr int kHour = 60;
  if (minutes < kHour) return Terms::Get("time.minutes", {minutes});
  if (minutes % kHour == 0) return Terms::Get("time.hours", {minutes / kHour});
  return Terms::Get("time.hoursAndMinutes", {minutes / kHour, minutes % kHour});
}
