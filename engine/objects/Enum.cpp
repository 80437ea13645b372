#include "engine/objects/Enum.h"

#include <algorithm>

#include "engine/objects/Strings.h"

std::vector<EnumEntry> detail::SplitEnumNames(std::string_view names) {
  std::vector<EnumEntry> entries;
  while (!names.empty()) {
    const size_t end = std::min(names.find(','), names.size());
    entries.push_back({0, Strings::Trim(names.substr(0, end))});
    names.remove_prefix(std::min(end + 1, names.size()));
  }
  return entries;
}

std::string detail::EnumName(std::span<const EnumEntry> entries, long long value) {
  const auto found = std::ranges::find(entries, value, &EnumEntry::value);
  return found == entries.end() ? std::to_string(value) : std::string(found->name);
}

std::optional<long long> detail::ParseEnum(std::span<const EnumEntry> entries, std::string_view text, bool ignoreCase) {
  auto found = std::ranges::find(entries, text, &EnumEntry::name);
  if (found == entries.end() && ignoreCase) {
    found =
        std::ranges::find_if(entries, [&](const auto& entry) { return Strings::EqualIgnoringCase(entry.name, text); });
  }
  return found == entries.end() ? std::nullopt : std::optional(found->value);
}
