#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct EnumEntry {
  long long value;
  std::string_view name;
};

// Gives an enumeration's members their names; stands behind it, in the same namespace:
//   ENUM_NAMES(Reward, Coin, Star, Life);
#define ENUM_NAMES(Type, ...)                                                \
  [[maybe_unused]] inline std::span<const EnumEntry> EnumEntriesOf(Type) {   \
    using enum Type;                                                         \
    static constexpr Type kValues[] = {__VA_ARGS__};                         \
    static const auto entries = ::detail::NameValues(kValues, #__VA_ARGS__); \
    return entries;                                                          \
  }                                                                          \
  static_assert(std::is_enum_v<Type>)

namespace detail {

std::vector<EnumEntry> SplitEnumNames(std::string_view names);
std::string EnumName(std::span<const EnumEntry> entries, long long value);
std::optional<long long> ParseEnum(std::span<const EnumEntry> entries, std::string_view text, bool ignoreCase);

template <class E, size_t N>
std::vector<EnumEntry> NameValues(const E (&values)[N], std::string_view names) {
  std::vector<EnumEntry> entries = SplitEnumNames(names);
  for (size_t i = 0; i < N; ++i) entries[i].value = static_cast<long long>(values[i]);
  return entries;
}

}  // namespace detail

template <class E>
concept NamedEnum = requires(E value) { EnumEntriesOf(value); };

// A value without a name gives its number.
template <NamedEnum E>
std::string EnumName(E value) {
  return detail::EnumName(EnumEntriesOf(value), static_cast<long long>(value));
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name, bool ignoreCase = false) {
  const std::optional<long long> value = detail::ParseEnum(EnumEntriesOf(E()), name, ignoreCase);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

// In the order of ENUM_NAMES.
template <NamedEnum E>
std::vector<E> EnumValues() {
  std::vector<E> values;
  for (const EnumEntry& entry : EnumEntriesOf(E())) values.push_back(static_cast<E>(entry.value));
  return values;
}
