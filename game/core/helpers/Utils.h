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

// Functions for numbers, texts and enumerations. Those for objects, sprites and assets are in UtilsObjects.h.
namespace Utils {

// These four throw std::invalid_argument if they can't read the text. They work the same in every region: "1.5" is
// always one and a half.
float GetFloatParse(std::string_view text);
long long GetLongParse(std::string_view text);
int GetIntParse(std::string_view text);
bool GetBoolParse(std::string_view text);
// Returns false and sets `number` to 0 if it can't read the text.
bool TryGetFloatParse(std::string_view text, float& number);
// Returns the device's local time if it can't read the text.
DateTime GetDateTimeParse(std::string_view text);

std::string ToFormat(int number);
// Returns hours, minutes and seconds, for example "01:01:01".
std::string ChangeTimeValueToHMSValue(int seconds);
// Returns minutes and seconds, for example "59:59". From one hour on, returns hours and minutes.
std::string ChangeTimeValueToHMSValueShort(int seconds);
// Returns for example "1*h 5*m 3*s". Leaves out the parts that are 0. Without hours, the text begins with a space.
std::string ChangeTimeValueToTimeString(int seconds);
// Returns the time until `expiry`, for example "2 d 3 h 4 m 5 s ". Leaves out the parts that are 0. Returns an empty
// text if the time is over. The present time comes from Timestamp.
std::string GetRemainingTimeInFormat(DateTime expiry);
inline float GetPercent(float value, float limit) { return value * 100 / limit; }

// Returns "Null" for std::nullopt.
std::string EscapeURL(std::optional<std::string_view> text);
std::map<std::string, std::string> GetUrlParameters(std::string_view url);
// Returns the part before the "?", or an empty text if there is no "?".
std::string GetBaseUrl(std::string_view url);
// Returns the file's full path on the disk. UserFiles doesn't need it: it takes just the file's name.
std::string GetPersistentFilePath(std::string_view fileName);

// Returns a random number from `from` to `to` - 1, but never `exclude`, unless that is the only number in the range.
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

// Returns true if the lists have an element in common, and also if one of them is empty.
template <class A, class B>
bool CheckListHasSameElement(const A& first, const B& second) {
  return first.empty() || second.empty() || std::ranges::find_first_of(first, second) != first.end();
}

}  // namespace Utils
