#pragma once

#include <algorithm>
#include <climits>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"
#include "engine/time/Random.h"

// Parsing, texts and enumerations. Objects, sprites and assets: UtilsObjects.h.
namespace Utils {

// Parsing never depends on the device's region. Bad text throws std::invalid_argument.
float GetFloatParse(std::string_view text);
long long GetLongParse(std::string_view text);
int GetIntParse(std::string_view text);
bool GetBoolParse(std::string_view text);
// Bad text gives false and 0.
bool TryGetFloatParse(std::string_view text, float& number);
// Bad text gives the device's local time.
DateTime GetDateTimeParse(std::string_view text);

std::string ToFormat(int number);
// "01:01:01".
std::string ChangeTimeValueToHMSValue(int seconds);
// "59:59", and from an hour on hours and minutes.
std::string ChangeTimeValueToHMSValueShort(int seconds);
// "1*h 5*m 3*s" without the parts that are 0; a text without hours begins with a space.
std::string ChangeTimeValueToTimeString(int seconds);
// "2 d 3 h 4 m 5 s " without the parts that are 0, by Timestamp's clock; empty when it is over.
std::string GetRemainingTimeInFormat(DateTime expiry);
inline float GetPercent(float value, float limit) { return value * 100 / limit; }

// None gives "Null".
std::string EscapeURL(std::optional<std::string_view> text);
std::map<std::string, std::string> GetUrlParameters(std::string_view url);
// What stands before the "?"; empty without one.
std::string GetBaseUrl(std::string_view url);
// On the disk; UserFiles takes the bare name.
std::string GetPersistentFilePath(std::string_view fileName);

// From `from` to `to` - 1, never `exclude` unless the range holds nothing else.
int GetRandom(int from, int to, int exclude = INT_MAX);

template <NamedEnum E>
std::vector<E> EnumToArray() {
  return EnumValues<E>();
}

template <NamedEnum E>
std::optional<std::string> GetEnumName(E value) {
  const std::string name = EnumName(value);
  return name == std::to_string(static_cast<long long>(value)) ? std::nullopt : std::optional(name);
}

template <NamedEnum E>
E GetRandomEnum() {
  const std::vector<E> values = EnumValues<E>();
  return Random::Pick(values);
}

template <class From, class To>
To CastType(const From& value, const To& /*ofThisType*/) {
  return static_cast<To>(value);
}

// Whether the lists share an element; also true when either is empty.
template <class A, class B>
bool CheckListHasSameElement(const A& first, const B& second) {
  return first.empty() || second.empty() || std::ranges::find_first_of(first, second) != first.end();
}

}  // namespace Utils
