#include "game/core/time/TimeUnits.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "engine/ui/Terms.h"

std::string TimeUnits::Translate(std::string_view duration) {
  const auto isLetter = [](char sign) { return (sign >= 'a' && sign <= 'z') || (sign >= 'A' && sign <= 'Z'); };
  std::string result;
  for (auto rest = duration.begin(); rest != duration.end();) {
    const auto first = std::find_if(rest, duration.end(), isLetter);
    const auto last = std::find_if_not(first, duration.end(), isLetter);
    const std::string word(first, last);
    const std::string term = Concat("unit.", word);
    result.append(rest, first).append(Terms::Has(term) ? Terms::Get(term) : word);
    rest = last;
  }
  // Japanese sets no spaces between them.
  if (Terms::Language() == "ja") std::erase(result, ' ');
  return result;
}

namespace {

constexpr TimeSpan kFirstInDays = TimeSpan::FromDays(2);
constexpr TimeSpan kFirstAsClock = TimeSpan::FromMinutes(10);

}  // namespace

std::string TimeUnits::Left(TimeSpan left) {
  left = std::max(left, TimeSpan::Zero());
  if (left >= kFirstInDays) return Format("{0}d", left.Days());
  if (left >= TimeSpan::FromHours(1)) return Format("{0}h", int(left.TotalHours()));
  if (left >= kFirstAsClock) return Format("{0}m", left.Minutes());
  return ::Format("{0}:{1:00}", left.Minutes(), left.Seconds());
}

std::string TimeUnits::Countdown(TimeSpan left) {
  if (left >= kFirstInDays || left < kFirstAsClock) return Left(left);
  if (left < TimeSpan::FromHours(1)) return ::Format("{0}:{1:00}", left.Minutes(), left.Seconds());
  if (left.Minutes() == 0) return Left(left);
  return Format("{0}h {1}m", int(left.TotalHours()), left.Minutes());
}

std::string TimeUnits::Ago(TimeSpan since) {
  if (since < TimeSpan::FromMinutes(1)) return Terms::Get("time.now");
  const std::string amount = since >= TimeSpan::FromDays(1)    ? Format("{0}d", since.Days())
                             : since >= TimeSpan::FromHours(1) ? Format("{0}h", since.Hours())
                                                               : Format("{0}m", since.Minutes());
  return Terms::Get("time.ago", {amount});
}
