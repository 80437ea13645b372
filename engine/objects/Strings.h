#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

namespace Strings {

// These three change or ignore the case of A to Z only, so the result doesn't depend on the device's region.
std::string Lower(std::string_view text);
std::string Upper(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

std::string_view Trim(std::string_view text);
// Keeps empty pieces: "a,,b" has three pieces, and an empty text has one.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& pieces, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// These two return the shortest text that reads back as the same number.
std::string Of(float number);
std::string Of(double number);

// Returns `; did you mean "countdown"?` with the name in `known` that is most similar to `written`. Returns an empty
// text if none is similar.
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

// Joins texts, numbers and everything that has a ToString: Concat("Level ", 12).
template <class... Values>
std::string Concat(const Values&... values) {
  std::string text;
  (Strings::Append(text, values), ...);
  return text;
}

// A hash map with text keys. `find` and `contains` also take a string view, without copying it.
template <class Value>
using StringMap = std::unordered_map<std::string, Value, Strings::Hash, std::equal_to<>>;
