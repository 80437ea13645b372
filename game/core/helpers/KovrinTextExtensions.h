#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

// Specialised as true for an enumeration whose members are bits, so that ToEnum accepts their unions.
template <class E>
inline constexpr bool kIsFlagsEnum = false;

namespace KovrinExtensionsMethods {

// "1,234", with the signs of the device's region.
std::string ToFormat(int number);
// Decodes the five entities of XML, and "\n" written as two characters.
std::string ConvertEncodedStringToNormal(std::string_view text);

// A whole number with an optional sign and white space around it, or none.
std::optional<long long> TryParseLong(std::string_view text);
std::optional<int> TryParseInt(std::string_view text);
int ParseOrDefault(std::string_view text, int defaultValue = 0);
// "true", "yes", "false" or "no", in any case.
bool ParseBoolean(std::string_view text, bool defaultValue = false);

std::optional<long long> ToEnumValue(std::string_view text, std::span<const EnumEntry> entries, bool isFlags);

// A member's name in any case, its number, or names joined by ",".
template <NamedEnum E>
E ToEnum(std::string_view text, E defaultValue = E()) {
  const std::optional<long long> value = ToEnumValue(text, EnumEntriesOf(E()), kIsFlagsEnum<E>);
  return value ? static_cast<E>(*value) : defaultValue;
}

}  // namespace KovrinExtensionsMethods
