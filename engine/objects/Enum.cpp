/*
 * Builds the table of names and values for an enum from the source text of its member list, and
 * searches it in both directions. The names are views into that text, so it must outlive the
 * entries.
 */
#include "engine/objects/Enum.h"

#include <algorithm>

#include "engine/objects/Strings.h"

std::vector<EnumEntry> detail::ReadEnumList(std::string_view list) {
  std::vector<EnumEntry> entries;
  // Counts as the compiler does: "Coin, Star = 5, Life" gives 0, 5 and 6.
  long long value = 0;
  while (!list.empty()) {
    const std::string_view member = list.substr(0, list.find(','));
    list.remove_prefix(std::min(member.size() + 1, list.size()));
    const size_t sign = member.find('=');
    if (sign != member.npos) value = std::stoll(std::string(member.substr(sign + 1)));
    entries.push_back({value++, Strings::Trim(member.substr(0, sign))});
  }
  return entries;
}

std::string detail::EnumName(std::span<const EnumEntry> entries, long long value) {
  const auto found = std::ranges::find(entries, value, &EnumEntry::value);
  return found == entries.end() ? std::to_string(value) : std::string(found->name);
}

std::optional<long long> detail::ParseEnum(std::span<const EnumEntry> entries, std::string_view text, bool ignoreCase) {
  // The exact match goes first, so names that differ only in case stay distinct.
  auto found = std::ranges::find(entries, text, &EnumEntry::name);
  if (found == entries.end() && ignoreCase) {
    found =
        std::ranges::find_if(entries, [&](const auto& entry) { return Strings::EqualIgnoringCase(entry.name, text); });
  }
  return found == entries.end() ? std::nullopt : std::optional(found->value);
}
