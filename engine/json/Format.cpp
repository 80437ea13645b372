/*
 * Fills placeholders such as {0,5:0.00} in a pattern, going through it once from left to right.
 * The index picks a value, the width pads it, and the form after the colon becomes a Layout.
 * Decimal then applies that Layout to the number's digits as text, so rounding never goes back
 * through a double. What can't be read as a placeholder stays in the text.
 */
#include "engine/json/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/run/Region.h"

namespace {

constexpr int kUsualDecimals = 2;
// The maximum width and number of digits in a pattern. Patterns also come from translations, and a mistake there must
// not use up the memory.
constexpr int kWidest = 999;

struct RegionSigns {
  std::string_view regions;
  NumberSigns signs;
};

constexpr RegionSigns kRegionSigns[] = {
    {"AR AT BE BR CL CO DE DK ES GR HR ID IT NL RO RS SI TR UY VE VN", {".", ","}},
    {"BG BY CZ EE FI FR HU KZ LT LV NO PL PT RU SE SK UA ZA", {"\u00a0", ","}},
    {"CH LI", {"'", "."}},
};

// Decimals between the least and the most are shown only as far as they aren't trailing zeros.
// `before` and `after` point into the form, so a Layout must not outlive it.
struct Layout {
  int leastDigits = 1;
  int leastDecimals = 0;
  int mostDecimals = 0;
  bool grouped = false;
  bool percent = false;
  std::string_view before;
  std::string_view after;
};

// A number as decimal digits, so that it is rounded as people expect. Example: 2.675 becomes 2.68, although the double
// nearest to 2.675 is slightly smaller.
class Decimal {
 public:
  explicit Decimal(std::string_view text) : negative(text.starts_with('-')) {
    text.remove_prefix(negative);
    // Without a dot, the point comes after the last digit. "12.5" becomes the digits 125 with the
    // point at 2.
    const size_t dot = std::min(text.find('.'), text.size());
    digits = Concat(text.substr(0, dot), text.substr(std::min(dot + 1, text.size())));
    point = dot;
  }

  // Changes the digits and the point, so call it only once for each Decimal.
  std::string Written(const Layout& layout, NumberSigns signs) {
    // Multiplies by 100 without arithmetic. 0.5 has the digits 05 and the point at 1. The point
    // moves to 3, and Round adds the missing zero: 050, shown as 50.
    if (layout.percent) point += 2;
    Round(layout.mostDecimals);
    std::string whole = digits.substr(0, point);
    // Removes all digits if the whole part is zero. The next line puts back as many zeros as the
    // layout wants, so 0.5 is "0.5" with "0.##" but ".5" with "#.##".
    whole.erase(0, whole.find_first_not_of('0'));
    whole.insert(0, std::max(0, layout.leastDigits - int(whole.size())), '0');
    // Works from the right, so that inserted signs don't shift the places still to come: 1234567
    // becomes 1234,567 and then 1,234,567.
    for (int at = int(whole.size()) - 3; layout.grouped && at > 0; at -= 3) whole.insert(at, signs.group);
    std::string decimals = digits.substr(point);
    while (int(decimals.size()) > layout.leastDecimals && decimals.back() == '0') decimals.pop_back();
    // Looks at the digits after rounding, so that -0.001 with two decimals gives 0.00 and not
    // -0.00.
    const bool showsSign = negative && digits.find_first_not_of('0') != digits.npos;
    return Concat(showsSign ? "-" : "", layout.before, whole, decimals.empty() ? "" : signs.point, decimals,
                  layout.after);
  }

 private:
  void Round(int decimals) {
    const size_t kept = point + decimals;
    // Fills up with zeros, so that the digits always reach past the point and Written can split
    // them there.
    if (digits.size() <= kept) return digits.resize(kept, '0');
    // An exact half goes to the even neighbour: with two decimals, 2.675 becomes 2.68, but 2.665
    // becomes 2.66. The digit before exists, because the text has at least one digit before its
    // dot.
    const bool isHalf = digits[kept] == '5' && digits.find_first_not_of('0', kept + 1) == digits.npos;
    const bool up = isHalf ? (digits[kept - 1] - '0') % 2 == 1 : digits[kept] >= '5';
    digits.resize(kept);
    if (!up) return;
    // Carries to the left: a 9 becomes 0 and the loop goes on, any other digit grows by one and
    // ends it. If all were 9, a 1 is put in front and the point moves along: 9.99 with one decimal
    // becomes 10.0.
    for (size_t i = kept; i-- > 0; digits[i] = '0') {
      if (digits[i]++ != '9') return;
    }
    digits.insert(0, "1");
    ++point;
  }

  bool negative;
  std::string digits;
  size_t point;
};

std::optional<int> SmallNumber(std::string_view text) {
  const std::optional<int64_t> number = Json::Node(text).AsInteger();
  return number && *number >= -kWidest && *number <= kWidest ? std::optional(int(*number)) : std::nullopt;
}

// Returns the layout for a form that is a letter with an optional number: "D2", "n0", "F", "P1".
std::optional<Layout> NamedLayout(std::string_view form) {
  // The form must not be empty, or substr would throw. Written checks this before the call.
  const std::optional<int> count = SmallNumber(form.substr(1));
  if (form.size() > 1 && count.value_or(-1) < 0) return std::nullopt;
  const int decimals = count.value_or(kUsualDecimals);
  switch (Strings::Upper(form).front()) {
    // The number is the least count of digits, not of decimals: 7 with "D3" gives 007.
    case 'D': return Layout{.leastDigits = std::max(1, count.value_or(1))};
    case 'F': return Layout{1, decimals, decimals};
    case 'N': return Layout{1, decimals, decimals, true};
    case 'P': return Layout{1, decimals, decimals, true, true, "", "%"};
    default: return std::nullopt;
  }
}

// Returns the layout for a form that shows the digits: "00", "#,0.##", "0%", "x0.0".
std::optional<Layout> DrawnLayout(std::string_view form) {
  // The first sign may be a dot, as in ".00", but the last may not: a dot at the end of the form
  // belongs to the text after the number.
  const size_t first = form.find_first_of("0#.");
  const size_t last = form.find_last_of("0#");
  if (last == form.npos) return std::nullopt;
  const std::string_view number = form.substr(first, last - first + 1);
  const std::string_view whole = number.substr(0, number.find('.'));
  const std::string_view decimals = number.substr(std::min(whole.size() + 1, number.size()));
  return Layout{.leastDigits = int(std::ranges::count(whole, '0')),
                .leastDecimals = int(decimals.rfind('0') + 1),
                .mostDecimals = int(decimals.size()),
                .grouped = whole.find(',') != whole.npos,
                .percent = form.find('%') != form.npos,
                .before = form.substr(0, first),
                .after = form.substr(last + 1)};
}

std::string Hexadecimal(int64_t number, std::string_view form) {
  char buffer[16];
  // A negative number is written as its 64-bit two's complement, so -1 gives sixteen f, which just
  // fills the buffer.
  std::string text(buffer, std::to_chars(buffer, std::end(buffer), uint64_t(number), 16).ptr);
  text.insert(0, std::max(0, SmallNumber(form.substr(1)).value_or(0) - int(text.size())), '0');
  return form.front() == 'X' ? Strings::Upper(text) : text;
}

std::string WithoutExponent(double number) {
  // Large enough for any finite double: the largest has 309 digits, and the tiniest need some 330
  // characters with their zeros.
  char buffer[400];
  return {buffer, std::to_chars(buffer, std::end(buffer), number, std::chars_format::fixed).ptr};
}

std::string Written(const FormatValue& given, std::string_view form, NumberSigns signs) {
  // A text ignores the form.
  if (const auto* const text = std::get_if<std::string>(&given.value)) return *text;
  const auto* const whole = std::get_if<int64_t>(&given.value);
  const auto* const real = std::get_if<double>(&given.value);
  // Must come before Decimal, which expects nothing but digits, a dot and a minus.
  if (real && !std::isfinite(*real)) return std::isnan(*real) ? "NaN" : *real > 0 ? "Infinity" : "-Infinity";
  if (whole && (form.starts_with('X') || form.starts_with('x')) && (form.size() == 1 || SmallNumber(form.substr(1)))) {
    return Hexadecimal(*whole, form);
  }
  const std::string plain = whole ? std::to_string(*whole) : WithoutExponent(*real);
  // A named form is tried first, then a drawn one. If neither fits, the number is shown in full,
  // with only its decimal point replaced.
  std::optional<Layout> layout = form.empty() ? std::nullopt : NamedLayout(form);
  if (!layout) layout = DrawnLayout(form);
  return layout ? Decimal(plain).Written(*layout, signs) : Strings::Replace(plain, ".", signs.point);
}

// Returns the text that replaces a placeholder. `inside` is what is between its braces, such as "0:00". Returns nullopt
// if that is no placeholder, or if there is no value for it.
std::optional<std::string> Filled(std::string_view inside, std::span<const FormatValue> values, NumberSigns signs) {
  const std::string_view head = inside.substr(0, inside.find(':'));
  const size_t comma = head.find(',');
  const std::optional<int> index = SmallNumber(head.substr(0, comma));
  // No comma means no padding. A comma without a readable width makes the whole placeholder
  // invalid.
  const std::optional<int> width = comma == head.npos ? 0 : SmallNumber(head.substr(comma + 1));
  if (!index || !width || *index < 0 || size_t(*index) >= values.size()) return std::nullopt;
  std::string text = Written(values[*index], inside.substr(std::min(head.size() + 1, inside.size())), signs);
  // Skips the continuation bytes of UTF-8, so that "é" counts as one letter and columns stay
  // aligned.
  const int letters = int(std::ranges::count_if(text, [](char byte) { return (byte & 0xc0) != 0x80; }));
  // A positive width puts the spaces in front, a negative one behind: "ab" becomes "   ab" with 5
  // and "ab   " with -5.
  return text.insert(*width < 0 ? text.size() : 0, std::max(0, std::abs(*width) - letters), ' ');
}

}  // namespace

// Uses the shortest decimal text of the float, so that 0.1f becomes 0.1 and not 0.10000000149.
FormatValue::FormatValue(float number) : value(*Json::Node(number).AsReal()) {}

NumberSigns NumberSigns::Local() {
  const std::string& region = Region::Current();
  for (const RegionSigns& entry : kRegionSigns) {
    // The length check matters because find looks for any part of the list: an empty region would
    // match the first entry.
    if (region.size() == 2 && entry.regions.find(region) != entry.regions.npos) return entry.signs;
  }
  return {};
}

std::string FormatList(std::string_view pattern, std::span<const FormatValue> values, NumberSigns signs) {
  std::string text;
  while (!pattern.empty()) {
    const size_t close = pattern.front() == '{' ? pattern.find('}') : pattern.npos;
    const auto filled = close == pattern.npos ? std::nullopt : Filled(pattern.substr(1, close - 1), values, signs);
    if (filled) {
      // The value goes straight to the result and isn't scanned again, so braces in it stay as
      // they are.
      text += *filled;
      pattern.remove_prefix(close + 1);
    } else {
      text += pattern.front();
      // A doubled brace gives a single one: "{{0}}" becomes "{0}".
      pattern.remove_prefix(pattern.starts_with("{{") || pattern.starts_with("}}") ? 2 : 1);
    }
  }
  return text;
}
