#pragma once

#include "engine/objects/Enum.h"

namespace Extentions {

// The member of that name in any letter case, or none.
template <NamedEnum T>
std::optional<T> ToEnum(std::string_view text) {
  return ParseEnum<T>(text, true);
}

}  // namespace Extentions
