/*
 * Replaces choices of word forms in a text by the form that a number calls for. The index in a
 * pair of braces picks a value, the value is reduced to a number without its sign, and the rule
 * turns that into the position of a form. Braces that hold no such choice are copied unchanged, so
 * placeholders for Format pass through.
 */
#include "engine/json/Plurals.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/json/Format.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

namespace {

constexpr size_t kGroup = 3;
constexpr char kSeparators[] = ",.' ";

std::string WithoutTags(std::string text) {
  // The search goes on at the same position, since the text behind an erased tag moves up to it.
  // An opening bracket that is never closed stays.
  for (size_t open = text.find('<'); open != text.npos; open = text.find('<', open)) {
    const size_t close = text.find('>', open);
    if (close == text.npos) break;
    text.erase(open, close + 1 - open);
  }
  return text;
}

// Reads a number that was already formatted for players. Separators before exactly three digits set thousands apart:
// "1,200", "1.200" and "1 200" are 1200. Otherwise the last separator begins the decimals: "1,5" is 1.5.
std::optional<double> WrittenNumber(const std::string& given) {
  std::string text = WithoutTags(given);
  for (const char* const space : {"\u00a0", "\u202f"}) text = Strings::Replace(text, space, " ");
  text = std::string(Strings::Trim(text));
  // Only the size matters for the form: -1 is treated like 1.
  if (text.starts_with('-') || text.starts_with('+')) text.erase(0, 1);
  const size_t last = text.find_last_of(kSeparators);
  // In "1,234.5" one digit follows the last separator, so "5" is the fraction and "1,234" becomes
  // "1234", which gives 1234.5. In "1,200" three digits follow, so there is no fraction.
  const bool hasFraction = last != text.npos && text.size() - last - 1 != kGroup;
  std::string fraction = hasFraction ? text.substr(last + 1) : "";
  std::string whole = text.substr(0, hasFraction ? last : text.npos);
  std::erase_if(whole, [](char sign) { return std::string_view(kSeparators).find(sign) != std::string_view::npos; });
  const std::string digits = whole + fraction;
  if (digits.empty() || digits.find_first_not_of("0123456789") != digits.npos) return std::nullopt;
  return Json::Node(Concat(whole.empty() ? "0" : whole, ".", fraction.empty() ? "0" : fraction)).AsReal();
}

std::optional<double> NumberOf(const FormatValue& given) {
  if (const auto* const text = std::get_if<std::string>(&given.value)) return WrittenNumber(*text);
  if (const auto* const whole = std::get_if<int64_t>(&given.value)) return std::abs(double(*whole));
  return std::abs(std::get<double>(given.value));
}

size_t FormFor(double number, PluralRule rule) {
  // Numbers with a 1 as their tens digit are left out: 22 gets the second form, but 12 the third.
  const auto endsBetween = [&](double first, double last) {
    const double ending = std::fmod(number, 10);
    return ending >= first && ending <= last && std::floor(std::fmod(number, 100) / 10) != 1;
  };
  switch (rule) {
    case PluralRule::One: return number == 1 ? 0 : 1;
    case PluralRule::ZeroOrOne: return number < 2 ? 0 : 1;
    case PluralRule::Slavic:
      // Fractions use the form for 2: "1,5 хода".
      if (number != std::floor(number)) return 1;
      return endsBetween(1, 1) ? 0 : endsBetween(2, 4) ? 1 : 2;
    case PluralRule::None: break;
  }
  return 0;
}

// Returns the form that replaces a choice of forms. `inside` is what is between its braces, such as "0|move|moves".
// Returns nullopt if that is no such choice, or if there is no value for it.
std::optional<std::string> Chosen(std::string_view inside, std::span<const FormatValue> values, PluralRule rule) {
  // Without a bar this may be a placeholder such as {0:n0}, which is left for Format.
  const size_t bar = inside.find('|');
  if (bar == inside.npos) return std::nullopt;
  const std::optional<int64_t> index = Json::Node(inside.substr(0, bar)).AsInteger();
  if (!index || *index < 0 || size_t(*index) >= values.size()) return std::nullopt;
  const std::vector<std::string> forms = Strings::Split(inside.substr(bar + 1), '|');
  const std::optional<double> number = NumberOf(values[size_t(*index)]);
  // A text without a number gets the last form, and so does a position beyond the forms given.
  return forms[std::min(number ? FormFor(*number, rule) : forms.size(), forms.size() - 1)];
}

}  // namespace

std::string Plurals::Choose(std::string_view text, std::span<const FormatValue> values, PluralRule rule) {
  std::string chosen;
  for (size_t open = text.find('{'); open != text.npos; open = text.find('{')) {
    const size_t close = text.find('}', open);
    const auto form = close == text.npos ? std::nullopt : Chosen(text.substr(open + 1, close - open - 1), values, rule);
    chosen += text.substr(0, open);
    chosen += form ? *form : "{";
    // If nothing was replaced, only the brace is skipped, so a choice that begins further in is
    // still found: "{{0|move|moves}}" becomes "{move}" for 1 with the rule One.
    text.remove_prefix(form ? close + 1 : open + 1);
  }
  return chosen += text;
}
