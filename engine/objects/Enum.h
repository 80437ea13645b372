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

// Declares an enum whose values can be converted to their names and back. Inside a class, use NAMED_ENUM_IN_CLASS. Only
// a plain number is allowed after "=":
//   NAMED_ENUM(Reward, Coin, Star = 5, Life);
#define NAMED_ENUM(Name, ...) DETAIL_NAMED_ENUM(, Name, __VA_ARGS__)
#define NAMED_ENUM_IN_CLASS(Name, ...) DETAIL_NAMED_ENUM(friend, Name, __VA_ARGS__)

#define DETAIL_NAMED_ENUM(Friend, Name, ...)                                            \
  enum class Name;                                                                      \
  [[maybe_unused]] Friend inline std::span<const EnumEntry> EnumEntriesOf(Name) {       \
    static const std::vector<EnumEntry> entries = ::detail::ReadEnumList(#__VA_ARGS__); \
    return entries;                                                                     \
  }                                                                                     \
  enum class Name { __VA_ARGS__ }

namespace detail {

std::vector<EnumEntry> ReadEnumList(std::string_view list);
std::string EnumName(std::span<const EnumEntry> entries, long long value);
std::optional<long long> ParseEnum(std::span<const EnumEntry> entries, std::string_view text, bool ignoreCase);

}  // namespace detail

template <class E>
concept NamedEnum = requires(E value) { EnumEntriesOf(value); };

// Returns the name of the value, or its number if it has no name.
template <NamedEnum E>
std::string EnumName(E value) {
  return detail::EnumName(EnumEntriesOf(value), static_cast<long long>(value));
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name, bool ignoreCase = false) {
  const std::optional<long long> value = detail::ParseEnum(EnumEntriesOf(E()), name, ignoreCase);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

// Returns all values, in the order in which they are declared.
template <NamedEnum E>
std::vector<E> EnumValues() {
  std::vector<E> values;
  for (const EnumEntry& entry : EnumEntriesOf(E())) values.push_back(static_cast<E>(entry.value));
  return values;
}
