#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Strings.h"

// What a complaint about an unknown name ends with: the one that was probably meant, else those that there are, unless
// they are too many to read.
inline std::string Remedy(std::string_view written, const std::vector<std::string>& known) {
  constexpr size_t kMaxListed = 60;
  const std::string meant = Strings::Suggestion(written, known);
  const bool isList = meant.empty() && !known.empty() && known.size() <= kMaxListed;
  return isList ? Concat("; there is ", Strings::Join(known, ", ")) : meant;
}
