#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/objects/Enum.h"

// One value for Format: a number, a text, a bool ("True" or "False"), or an enum with names.
struct FormatValue {
  template <std::integral T>
  FormatValue(T number) : value(static_cast<int64_t>(number)) {}
  FormatValue(bool flag) : value(flag ? "True" : "False") {}
  FormatValue(char letter) : value(std::string(1, letter)) {}
  FormatValue(float number);
  FormatValue(double number) : value(number) {}
  FormatValue(const char* text) : value(text) {}
  FormatValue(std::string_view text) : value(std::string(text)) {}
  FormatValue(std::string text) : value(std::move(text)) {}
  template <NamedEnum E>
  FormatValue(E member) : value(EnumName(member)) {}

  std::variant<int64_t, double, std::string> value;
};

// How numbers are written: the sign between thousands, and the decimal point. The default is for texts that are stored
// or sent.
struct NumberSigns {
  // Returns the signs of the player's region. Use them only for texts that players read.
  static NumberSigns Local();

  std::string_view group = ",";
  std::string_view point = ".";
};

std::string FormatList(std::string_view pattern, std::span<const FormatValue> values, NumberSigns signs = {});

// Fills in placeholders of the form "{index,width:form}". Only the index is needed. "{{" and "}}" become single braces.
//   {0:00} {0:D2}    at least two digits       {0:0.00} {0:F2}   two decimals       {0:0.##}   at most two
//   {0:n0} {0:#,0}   thousands set apart       {0:P0} {0:0%}     per cent           {0:X2}     hexadecimal
//   {0,5} {0,-5}     filled with spaces on the left, on the right
// A number halfway between two results is rounded to the even digit: 2.5 becomes 2. A placeholder without a value stays
// in the text.
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  const std::initializer_list<FormatValue> list{FormatValue(values)...};
  return FormatList(pattern, {list.begin(), list.size()});
}

// Like Format, but writes numbers as in the player's region. Use this only for texts that players read.
template <class... Values>
std::string FormatLocal(std::string_view pattern, const Values&... values) {
  const std::initializer_list<FormatValue> list{FormatValue(values)...};
  return FormatList(pattern, {list.begin(), list.size()}, NumberSigns::Local());
}
