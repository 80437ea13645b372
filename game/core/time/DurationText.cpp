#include "game/core/time/DurationText.h"

#include <algorithm>

#include "engine/json/Format.h"
#include "engine/ui/Terms.h"

namespace {

// The text keys of one format. Which one is used depends on the largest unit of the duration.
struct Form {
  const char* days;
  const char* hours;
  const char* minutes;
};

constexpr Form kLeft{"time.left.daysAndHours", "time.left.hoursAndMinutes", "time.left.minutesAndSeconds"};
constexpr Form kPlain{"time.daysAndHours", "time.hoursAndMinutes", "time.minutesAndSeconds"};
constexpr Form kApart{"time.apart.daysAndHours", "time.apart.hoursAndMinutes", "time.apart.minutesAndSeconds"};

std::string Write(const Form& form, TimeSpan span) {
  span = std::max(span, TimeSpan::Zero());
  if (span.Days() > 0) return Terms::Get(form.days, {span.Days(), span.Hours()});
  if (span.Hours() > 0) return Terms::Get(form.hours, {span.Hours(), span.Minutes()});
  return Terms::Get(form.minutes, {span.Minutes(), span.Seconds()});
}

}  // namespace

std::string DurationText::Left(TimeSpan left) { return Write(kLeft, left); }

std::string DurationText::Plain(TimeSpan left) { return Write(kPlain, left); }

std::string DurationText::Apart(TimeSpan left) { return Write(kApart, left); }

std::string DurationText::Clock(TimeSpan left) {
  left = std::max(left, TimeSpan::Zero());
  const std::string clock = Format("{0:00}:{1:00}:{2:00}", left.Hours(), left.Minutes(), left.Seconds());
  return left.Days() > 0 ? Format("{0:00}:{1}", left.Days(), clock) : clock;
}

std::string DurationText::Passed(TimeSpan since) {
  if (since >= TimeSpan::FromMinutes(1)) return Plain(since);
  return Terms::Get("time.seconds", {std::abs(since.Seconds()) + 1});
}

std::string DurationText::Ago(TimeSpan since) { return Terms::Get("time.ago", {Passed(since)}); }
