/*
 * Reads numbers, dates and web addresses from text, and writes numbers and durations as text. The
 * readers treat bad input in different ways: some hand it to Refuse, which throws, while
 * TryGetFloatParse reports it and GetDateTimeParse falls back to the local time.
 */
#include "game/core/helpers/Utils.h"

#include <charconv>
#include <stdexcept>

#include "engine/files/UserFiles.h"
#include "engine/json/Format.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/web/Address.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/time/Timestamp.h"

namespace {

constexpr int kMinute = 60;
constexpr int kHour = 60 * kMinute;

[[noreturn]] void Refuse(std::string_view text, std::string_view kind) {
  throw std::invalid_argument(Concat("\"", text, "\" is no ", kind));
}

std::string Counted(std::string_view before, int count, std::string_view after) {
  return count > 0 ? Concat(before, count, after) : "";
}

// The plus signs have to go first. After unescaping, a real plus that was written as "%2B" would
// look the same and become a space too.
std::string Decoded(std::string_view url) { return Address::Unescape(Strings::Replace(url, "+", " ")); }

}  // namespace

namespace Utils {

float GetFloatParse(std::string_view text) {
  float number = 0;
  if (!TryGetFloatParse(text, number)) Refuse(text, "number");
  return number;
}

bool TryGetFloatParse(std::string_view text, float& number) {
  std::string digits = Strings::Replace(Strings::Trim(text), ",", "");
  // std::from_chars refuses a leading plus, so it is taken off. "+-5" keeps its plus and thus
  // fails, instead of being read as -5.
  if (digits.starts_with('+') && !digits.starts_with("+-")) digits.erase(0, 1);
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  // std::from_chars stops at the first character that it can't use, so "12abc" gives 12 without an
  // error. The check of the end is what tells that text was left over.
  const bool isNumber = error == std::errc() && end == digits.data() + digits.size();
  if (!isNumber) number = 0;
  return isNumber;
}

long long GetLongParse(std::string_view text) {
  if (const auto number = KovrinExtensionsMethods::TryParseLong(text)) return *number;
  Refuse(text, "whole number");
}

int GetIntParse(std::string_view text) {
  if (const auto number = KovrinExtensionsMethods::TryParseInt(text)) return *number;
  Refuse(text, "whole number");
}

bool GetBoolParse(std::string_view text) {
  const std::string word = Strings::Lower(Strings::Trim(text));
  if (word != "true" && word != "false") Refuse(text, "boolean");
  return word == "true";
}

DateTime GetDateTimeParse(std::string_view text) { return DateTime::Parse(text).value_or(Clock::Local()); }

std::string ToFormat(int number) { return KovrinExtensionsMethods::ToFormat(number); }

std::string ChangeTimeValueToHMSValue(int seconds) {
  seconds = std::max(seconds, 0);
  return Format("{0:00}:{1:00}:{2:00}", seconds / kHour, seconds % kHour / kMinute, seconds % kMinute);
}

std::string ChangeTimeValueToHMSValueShort(int seconds) {
  // From one hour on, the small unit is the minute: 3700 s become 61 minutes and then "01:01".
  // Below that it is the second, so 61 s look the same.
  const int smallUnits = seconds >= kHour ? seconds / kMinute : std::max(seconds, 0);
  return Format("{0:00}:{1:00}", smallUnits / 60, smallUnits % 60);
}

std::string ChangeTimeValueToTimeString(int seconds) {
  return Counted("", seconds / kHour, "*h") + Counted(" ", seconds % kHour / kMinute, "*m") +
         Counted(" ", seconds % kMinute, "*s");
}

std::string GetRemainingTimeInFormat(DateTime expiry) {
  const TimeSpan left = expiry - Timestamp::GetServerDateTime();
  return Counted("", left.Days(), " d ") + Counted("", left.Hours(), " h ") + Counted("", left.Minutes(), " m ") +
         Counted("", left.Seconds(), " s ");
}

std::string EscapeURL(std::optional<std::string_view> text) { return text ? Address::Escape(*text) : "Null"; }

std::map<std::string, std::string> GetUrlParameters(std::string_view url) {
  std::string query = Decoded(url);
  if (const size_t mark = query.find('?'); mark != std::string::npos) query.erase(0, mark + 1);
  std::map<std::string, std::string> parameters;
  for (const std::string& piece : Strings::Split(query, '&')) {
    const std::vector<std::string> parts = Strings::Split(piece, '=');
    // A piece without "=", such as "flag", is kept with an empty text. If a name comes twice, the
    // later piece replaces the earlier one.
    parameters[parts.front()] = parts.size() == 2 ? parts.back() : "";
  }
  return parameters;
}

std::string GetBaseUrl(std::string_view url) {
  const std::string decoded = Decoded(url);
  const size_t mark = decoded.find('?');
  return mark == std::string::npos ? "" : decoded.substr(0, mark);
}

std::string GetPersistentFilePath(std::string_view fileName) { return UserFiles::PathOf(fileName).string(); }

int GetRandom(int from, int to, int exclude) {
  // From 3 to 4 the range holds just 3, and excluding 3 would make the loop run forever, so the
  // first draw is then kept. The 64-bit subtraction can't overflow, even from INT_MIN to INT_MAX.
  const bool hasChoice = int64_t(to) - from > 1;
  int number = Random::Range(from, to);
  while (number == exclude && hasChoice) number = Random::Range(from, to);
  return number;
}

}  // namespace Utils
