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
