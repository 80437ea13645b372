#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

namespace Strings {

// Letter case is that of ASCII, whatever the device's region.
std::string Lower(std::string_view text);
std::string Upper(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

std::string_view Trim(std::string_view text);
// Keeps empty pieces, so there is always at least one.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& pieces, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// The shortest text that reads back as the same number.
std::string Of(float number);
std::string Of(double number);

// `; did you mean "countdown"?` when one of `known` is a likely correction of `written`, else nothing.
std::string Suggestion(std::string_view written, const std::vector<std::string>& known);

struct Hash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

template <class T>
void Append(std::string& text, const T& value) {
  if constexpr (std::is_same_v<T, bool>) {
    text += value ? "true" : "false";
  } else if constexpr (std::is_floating_point_v<T>) {
    text += Of(value);
  } else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, char>) {
    text += std::to_string(value);
  } else if constexpr (requires { value.ToString(); }) {
    text += value.ToString();
  } else {
    text += value;
  }
}

}  // namespace Strings

// Texts, numbers and whatever has a ToString in a row: Concat("Level ", 12).
template <class... Values>
std::string Concat(const Values&... values) {
  std::string text;
  (Strings::Append(text, values), ...);
  return text;
}

// A hash map whose `find` and `contains` take a string view without copying it.
template <class Value>
using StringMap = std::unordered_map<std::string, Value, Strings::Hash, std::equal_to<>>;
