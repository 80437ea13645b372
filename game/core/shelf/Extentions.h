#pragma once

#include <stdexcept>
#include <string>

#include "engine/objects/Enum.h"

namespace Extentions {

// Returns the member with this name, in upper or lower case. Throws std::invalid_argument if there is none.
template <NamedEnum T>
T ToEnum(std::string_view text) {
  const std::optional<T> member = ParseEnum<T>(text, true);
  if (!member) throw std::invalid_argument(std::string(text));
  return *member;
}

}  // namespace Extentions
