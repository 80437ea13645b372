/*
 * Converts between UTF-8 bytes and character codes, and cuts texts to a limit in UTF-16 units
 * without splitting an emoji. Decoding, measuring and cutting all read through Take, so they agree
 * on where a character begins and on what counts as invalid. Encoding puts U+FFFD in place of
 * codes that UTF-8 can't hold.
 */
#include "engine/draw/text/Utf8.h"

#include <bit>
#include <vector>

namespace {

constexpr char32_t kReplacement = 0xFFFD;
constexpr char32_t kLastCode = 0x10FFFF;
// The smallest character code that needs a sequence of 0, 1, 2, 3 or 4 bytes.
constexpr char32_t kMinCode[] = {0, 0, 0x80, 0x800, 0x10000};

constexpr char32_t kJoiner = 0x200D;
constexpr char32_t kAsEmoji = 0xFE0F;
constexpr char32_t kKeycap = 0x20E3;

bool IsWithin(char32_t code, char32_t first, char32_t last) { return code >= first && code <= last; }
bool IsFlagHalf(char32_t code) { return IsWithin(code, 0x1F1E6, 0x1F1FF); }
bool IsSkinTone(char32_t code) { return IsWithin(code, 0x1F3FB, 0x1F3FF); }
bool IsFlagTag(char32_t code) { return IsWithin(code, 0xE0020, 0xE007F); }
bool IsPictograph(char32_t code) { return IsWithin(code, 0x2190, 0x2BFF) || IsWithin(code, 0x1F000, 0x1FAFF); }

bool IsSurrogate(char32_t code) { return code >= 0xD800 && code <= 0xDFFF; }

// Removes the first character from the text, and returns it.
char32_t Take(std::string_view& text) {
  const auto lead = static_cast<unsigned char>(text.front());
  text.remove_prefix(1);
  // The number of leading one bits is the length of the sequence. For 0xC3 it is 2, and the mask
  // below leaves 0x03; a following 0xA9 adds 0x29, which gives 0xE9. A count of 1 marks a byte
  // that can only continue a sequence.
  const size_t length = std::countl_one(lead);
  if (length == 0) return lead;
  if (length == 1 || length > 4 || text.size() < length - 1) return kReplacement;
  char32_t code = lead & (0x7F >> length);
  for (const char next : text.substr(0, length - 1)) {
    // Only the first byte has been removed so far, so the bytes after it are read again as
    // possible starts.
    if ((next & 0xC0) != 0x80) return kReplacement;
    code = code << 6 | (next & 0x3F);
  }
  // Refuses codes written with more bytes than they need, such as 0xC0 0x80 for 0.
  if (code < kMinCode[length] || code > kLastCode || IsSurrogate(code)) return kReplacement;
  text.remove_prefix(length - 1);
  return code;
}

}  // namespace

std::u32string Utf8::Decode(std::string_view text) {
  std::u32string codes;
  codes.reserve(text.size());
  while (!text.empty()) codes += Take(text);
  return codes;
}

std::string Utf8::Encode(std::u32string_view codes) {
  std::string text;
  for (char32_t code : codes) {
    if (code > kLastCode || IsSurrogate(code)) code = kReplacement;
    int length = 4;
    while (code < kMinCode[length]) --length;
    // The cast to char keeps only the low byte: for length 2, 0xFF00 >> 2 is 0x3FC0, which leaves
    // 0xC0.
    const unsigned leadBits = length == 1 ? 0 : 0xFF00 >> length;
    text += char(leadBits | code >> 6 * (length - 1));
    for (int rest = length - 2; rest >= 0; --rest) text += char(0x80 | (code >> 6 * rest & 0x3F));
  }
  return text;
}

bool Utf8::ContinuesEmoji(std::u32string_view codes, size_t place) {
  if (place == 0 || place >= codes.size()) return false;
  const char32_t code = codes[place];
  const char32_t before = codes[place - 1];
  if (code == kAsEmoji || code == kKeycap) return true;
  if (code == kJoiner || IsSkinTone(code)) return before == kAsEmoji || IsPictograph(before);
  if (IsFlagTag(code)) return IsFlagTag(before) || IsPictograph(before);
  if (!IsFlagHalf(code)) return before == kJoiner && IsPictograph(code);
  // Flags are pairs, so the run of halves is counted from its start. In a run of four, the second
  // and the fourth continue a flag, while the third begins a new one.
  size_t first = place;
  while (first > 0 && IsFlagHalf(codes[first - 1])) --first;
  return (place - first) % 2 == 1;
}

int Utf16Length(std::string_view text) {
  int units = 0;
  while (!text.empty()) units += Utf16Length(Take(text));
  return units;
}

std::string CutToUtf16Length(std::string_view text, int units) {
  std::u32string codes;
  std::vector<size_t> begins{0};
  // Holds the byte offset of each character and, last, the length of the text, so that
  // begins[count] is valid even if everything fits.
  for (std::string_view rest = text; !rest.empty(); begins.push_back(text.size() - rest.size())) codes += Take(rest);
  size_t count = 0;
  while (count < codes.size() && (units -= Utf16Length(codes[count])) >= 0) ++count;
  while (Utf8::ContinuesEmoji(codes, count)) --count;
  return std::string(text.substr(0, begins[count]));
}
