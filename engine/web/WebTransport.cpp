/*
 * Finds a header of an answer by scanning its list; the first match wins.
 */
#include "engine/web/WebTransport.h"

#include "engine/objects/Strings.h"

std::optional<std::string> WebAnswer::Header(std::string_view name) const {
  for (const auto& [key, value] : headers) {
    if (Strings::EqualIgnoringCase(key, name)) return value;
  }
  return std::nullopt;
}
