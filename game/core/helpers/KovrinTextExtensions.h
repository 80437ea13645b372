#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

// Specialise this as true for an enumeration whose members are bits. ToEnum then accepts combinations of them too.
template <class E>
inline constexpr bool kIsFlagsEnum = false;

namespace KovrinExtensionsMethods {

// Returns the number as it is written in the player's region, for example "1,234" or "1.234".
std::string ToFormat(int number);
// Replaces the XML entities, such as "&lt;", by their characters. Also replaces a backslash followed by "n" by a line
// break.
std::string ConvertEncodedStringToNormal(std::string_view text);

// These two read a whole number, which may have a sign and spaces around it. They return std::nullopt for any other
// text.
std::optional<long long> TryParseLong(std::string_view text);
std::optional<int> TryParseInt(std::string_view text);
int ParseOrDefault(std::string_view text, int defaultValue = 0);
// Reads "true", "yes", "false" or "no", in upper or lower case. Returns `defaultValue` for any other text.
bool ParseBoolean(std::string_view text, bool defaultValue = false);

std::optional<long long> ToEnumValue(std::string_view text, std::span<const EnumEntry> entries, bool isFlags);

// Reads the name of a member in upper or lower case, its number, or several names separated by ",". Returns
// `defaultValue` for any other text.
template <NamedEnum E>
E ToEnum(std::string_view text, E defaultValue = E()) {
  const std::optional<long long> value = ToEnumValue(text, EnumEntriesOf(E()), kIsFlagsEnum<E>);
  return value ? static_cast<E>(*value) : defaultValue;
}

}  // namespace KovrinExtensionsMethods
