/*
 * Changes, splits, joins and compares texts byte by byte, writes numbers as text and finds the
 * known name closest to a misspelt one. The functions share no state and leave their input as it
 * is. Suggestion rests on EditDistance, which ignores case in the same way as EqualIgnoringCase.
 */
#include "engine/objects/Strings.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numeric>

namespace Strings {
namespace {

char ToLower(char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter; }
char ToUpper(char letter) { return letter >= 'a' && letter <= 'z' ? char(letter - 'a' + 'A') : letter; }

template <class Number>
std::string Shortest(Number number) {
  // Choose the format here, because std::to_chars alone would write 100000 as 1e+05.
  const bool plain = number == 0 || (std::abs(number) >= Number(1e-5) && std::abs(number) < Number(1e15));
  // So 0.00001 and 100000 are written out, but 1e15 becomes 1e+15. Infinity and NaN fail the range
  // check and come out as "inf" and "nan" in the other form.
  const auto form = plain ? std::chars_format::fixed : std::chars_format::scientific;
  char text[48];
  return {text, std::to_chars(text, text + sizeof text, number, form).ptr};
}

// Counts the letters to insert, delete or replace. After each letter of `a`, row[i] is the
// distance from the letters read so far to the first i letters of `b`. "cat" and "Cut" have
// distance 1.
size_t EditDistance(std::string_view a, std::string_view b) {
  std::vector<size_t> row(b.size() + 1);
  std::iota(row.begin(), row.end(), 0);
  for (const char letter : a) {
    // Keeps the value of the previous row at i - 1, which is already overwritten when position i
    // needs it.
    size_t diagonal = row[0]++;
    for (size_t i = 1; i < row.size(); ++i) {
      const size_t replaced = diagonal + (ToLower(letter) != ToLower(b[i - 1]));
      diagonal = row[i];
      row[i] = std::min({replaced, row[i] + 1, row[i - 1] + 1});
    }
  }
  return row.back();
}

}  // namespace

std::string Lower(std::string_view text) {
  std::string result(text);
  std::ranges::transform(result, result.begin(), ToLower);
  return result;
}

std::string Upper(std::string_view text) {
  std::string result(text);
  std::ranges::transform(result, result.begin(), ToUpper);
  return result;
}

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
  return std::ranges::equal(a, b, {}, ToLower, ToLower);
}

// The result points into `text`, so it is valid only as long as that text.
std::string_view Trim(std::string_view text) {
  constexpr std::string_view kSpace = " \t\r\n\v\f";
  const size_t first = text.find_first_not_of(kSpace);
  return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(kSpace) - first + 1);
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  for (size_t end = text.find(separator); end != text.npos; end = text.find(separator)) {
    pieces.emplace_back(text.substr(0, end));
    text.remove_prefix(end + 1);
  }
  pieces.emplace_back(text);
  return pieces;
}

std::string Join(const std::vector<std::string>& pieces, std::string_view separator) {
  std::string text;
  for (const std::string& piece : pieces) {
    // This compares addresses, so a later piece with the same text as the first still gets its
    // separator.
    if (&piece != &pieces.front()) text += separator;
    text += piece;
  }
  return text;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
  std::string result;
  // An empty `what` would be found at 0 forever, so it leaves the text unchanged. Inserted text
  // isn't searched again: replacing "a" with "aa" in "aa" gives "aaaa".
  for (size_t at = text.find(what); !what.empty() && at != text.npos; at = text.find(what)) {
    result.append(text.substr(0, at)).append(with);
    text.remove_prefix(at + what.size());
  }
  return result.append(text);
}

std::string Of(float number) { return Shortest(number); }
std::string Of(double number) { return Shortest(number); }

std::string Suggestion(std::string_view written, const std::vector<std::string>& known) {
  const std::string* best = nullptr;
  // The distance must be below this limit, so 8 written letters allow 8 / 3 + 1 = 3 changes. Among
  // equally close names, the first one wins.
  size_t bestDistance = written.size() / 3 + 2;
  for (const std::string& name : known) {
    const size_t distance = EditDistance(written, name);
    if (distance >= bestDistance) continue;
    best = &name;
    bestDistance = distance;
  }
  return best ? Concat("; did you mean \"", *best, "\"?") : std::string();
}

}  // namespace Strings
