#pragma once

#include <string>
#include <string_view>

namespace Utf8 {

// Each byte that isn't valid UTF-8 becomes the character U+FFFD.
std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view codes);
// True if the character at `place` belongs to the emoji before it, such as a skin tone, a joined person or the second
// half of a flag.
bool ContinuesEmoji(std::u32string_view codes, size_t place);

}  // namespace Utf8

// Limits for names and messages count in UTF-16 units. Characters above U+FFFF, such as most emoji, count as two.
int Utf16Length(std::string_view text);
constexpr int Utf16Length(char32_t code) { return code > 0xFFFF ? 2 : 1; }
// Returns the longest beginning of the text that has at most this many UTF-16 units. Never splits a character or an
// emoji.
std::string CutToUtf16Length(std::string_view text, int units);
