#pragma once

#include <charconv>
#include <optional>

#include "engine/objects/Strings.h"

// Reads a number that a developer has typed. Allows blanks around it and a plus sign before it. Returns nullopt if
// there is anything else.
template <class Number>
std::optional<Number> TypedNumber(std::string_view text) {
  text = Strings::Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}
