/*
 * Converts between texts and numbers, booleans or enumeration values. TryParseLong is the base of
 * the number parsing: TryParseInt narrows its result, ParseOrDefault adds a fallback, and
 * ToEnumValue tries it before it looks for names. Failures are returned as std::nullopt or as the
 * given default.
 */
#include "game/core/helpers/KovrinTextExtensions.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "engine/json/Format.h"
#include "engine/objects/Strings.h"

namespace {

// "&amp;" must come after the other entities. Otherwise "&amp;lt;" would become "<" instead of "&lt;".
constexpr std::pair<std::string_view, std::string_view> kEncodings[] = {
    {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&apos;", "'"}, {"&amp;", "&"}, {"\\n", "\n"}};

// Combines the values of all names with a bitwise or. A single unknown name makes the whole text
// fail.
std::optional<long long> UnionOfNames(std::string_view text, std::span<const EnumEntry> entries) {
  long long value = 0;
  for (const std::string& name : Strings::Split(text, ',')) {
    const auto entry = std::ranges::find_if(
        entries, [&](const EnumEntry& each) { return Strings::EqualIgnoringCase(each.name, Strings::Trim(name)); });
    if (entry == entries.end()) return std::nullopt;
    value |= entry->value;
  }
  return value;
}

}  // namespace

namespace KovrinExtensionsMethods {

std::string ToFormat(int number) { return FormatLocal("{0:n0}", number); }

std::string ConvertEncodedStringToNormal(std::string_view text) {
  std::string result(text);
  for (const auto& [encoded, plain] : kEncodings) {
    // The search goes on behind the inserted character, so new text isn't decoded again:
    // "&amp;amp;" becomes "&amp;" and not "&".
    for (size_t at = result.find(encoded); at != std::string::npos; at = result.find(encoded, at + plain.size())) {
      result.replace(at, encoded.size(), plain);
    }
  }
  return result;
}

std::optional<long long> TryParseLong(std::string_view text) {
  text = Strings::Trim(text);
  // std::from_chars accepts a minus but no plus, so the plus is removed here. "+-5" keeps it and
  // therefore fails, instead of being read as -5.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  long long value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The second test rejects trailing characters, as in "12a". A number too large for long long
  // sets `error`.
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

std::optional<int> TryParseInt(std::string_view text) {
  const std::optional<long long> value = TryParseLong(text);
  return value && std::in_range<int>(*value) ? std::optional(int(*value)) : std::nullopt;
}

int ParseOrDefault(std::string_view text, int defaultValue) { return TryParseInt(text).value_or(defaultValue); }

bool ParseBoolean(std::string_view text, bool defaultValue) {
  const std::string word = Strings::Lower(Strings::Trim(text));
  if (word == "true" || word == "yes") return true;
  if (word == "false" || word == "no") return false;
  return defaultValue;
}

std::optional<long long> ToEnumValue(std::string_view text, std::span<const EnumEntry> entries, bool isFlags) {
  std::optional<long long> value = TryParseLong(text);
  if (!value) value = UnionOfNames(text, entries);
  if (!value) return std::nullopt;
  long long covered = 0;
  for (const EnumEntry& entry : entries) {
    if (entry.value == *value) return value;
    // Collects the members whose bits are all contained in the value. With flags 1, 2 and 4, the
    // value 3 is fully covered and accepted, but 9 covers only 1 and is rejected. 0 is accepted
    // only if a member has that value.
    if ((entry.value & ~*value) == 0) covered |= entry.value;
  }
  return isFlags && covered != 0 && covered == *value ? value : std::nullopt;
}

}  // namespace KovrinExtensionsMethods
