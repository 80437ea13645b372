#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Strings.h"

// Returns the end of a message about an unknown name: "did you mean", with the most similar of the `known` names. If
// none is similar, lists all known names, unless they are too many to read.
inline std::string NameHint(std::string_view written, const std::vector<std::string>& known) {
  constexpr size_t kMaxListed = 60;
  const std::string meant = Strings::Suggestion(written, known);
  const bool isList = meant.empty() && !known.empty() && known.size() <= kMaxListed;
  return isList ? Concat("; there is ", Strings::Join(known, ", ")) : meant;
}
