#include "game/services/accounts/players/PlayerTexts.h"

#include <charconv>

#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "engine/ui/Terms.h"

namespace {

constexpr int kMinNameNumber = 100;
constexpr int kEndOfNameNumbers = 999;
constexpr char kInventedWords[] = "villager.";

void AppendUtf8(std::string& text, unsigned code) {
  constexpr unsigned kLead[] = {0x00, 0xC0, 0xE0, 0xF0};
  int more = (code >= 0x80) + (code >= 0x800) + (code >= 0x10000);
  text += char(kLead[more] | code >> 6 * more);
  while (more-- > 0) text += char(0x80 | (code >> 6 * more & 0x3F));
}

// Reads a hexadecimal number with this many digits from the beginning of `text`, and removes it there. Returns false
// and removes nothing if `text` begins with fewer digits.
bool TakeHex(std::string_view& text, size_t digits, unsigned& code) {
  if (text.size() < digits) return false;
  if (std::from_chars(text.data(), text.data() + digits, code, 16).ptr != text.data() + digits) return false;
  text.remove_prefix(digits);
  return true;
}

// Returns the character whose escape has the number `first`. An emoji, for example, is written as two escapes. Then
// this also reads the second one from `text`.
unsigned WithSecondHalf(unsigned first, std::string_view& text) {
  if (first >> 10 != 0xD800 >> 10 || !text.starts_with("\\u")) return first;
  std::string_view rest = text.substr(2);
  unsigned second = 0;
  if (!TakeHex(rest, 4, second)) return first;
  text = rest;
  return 0x10000 + ((first & 0x3FF) << 10 | (second & 0x3FF));
}

}  // namespace

bool PlayerTexts::IsBlank(std::string_view text) { return Strings::Trim(text).empty(); }

std::string PlayerTexts::InventName(std::string_view stem) {
  return Concat(stem, Random::Range(kMinNameNumber, kEndOfNameNumbers));
}

bool PlayerTexts::IsInvented(std::string_view name) {
  for (const std::string_view stem : {"UserN", "User"}) {
    if (!name.starts_with(stem)) continue;
    const std::string_view number = name.substr(stem.size());
    return !number.empty() && number.find_first_not_of("0123456789") == number.npos;
  }
  return false;
}

std::vector<std::string> PlayerTexts::SplitIds(std::string_view ids) {
  if (ids.empty()) return {};
  return Strings::Split(Strings::Replace(ids, " ", ","), ',');
}

std::string PlayerTexts::InReadersLanguage(std::string_view words) {
  const std::string term = Concat(kInventedWords, words);
  return Terms::Has(term) ? Terms::Get(term) : std::string(words);
}

std::string PlayerTexts::Unescape(std::string_view text) {
  constexpr std::string_view kLetters = "abefnrtv";
  constexpr std::string_view kControls = "\a\b\x1B\f\n\r\t\v";
  std::string plain;
  while (!text.empty()) {
    const bool escaped = text.size() > 1 && text.front() == '\\';
    const char next = text[escaped];
    text.remove_prefix(1 + escaped);
    unsigned code = 0;
    if (escaped && (next == 'u' || next == 'x') && TakeHex(text, next == 'u' ? 4 : 2, code)) {
      AppendUtf8(plain, WithSecondHalf(code, text));
    } else {
      plain += escaped && kLetters.find(next) != kLetters.npos ? kControls[kLetters.find(next)] : next;
    }
  }
  return plain;
}
