#pragma once

#include <string>
#include <string_view>

namespace Utf8 {

// Whatever is not well-formed becomes U+FFFD, one for each bad byte.
std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view codes);
// Whether the character at that place belongs to the emoji before it: skin tones, joined people, halves of flags.
bool ContinuesEmoji(std::u32string_view codes, size_t place);

}  // namespace Utf8

// Limits of names and messages count in these units: what lies beyond U+FFFF, as most emoji do, counts twice.
int Utf16Length(std::string_view text);
constexpr int Utf16Length(char32_t code) { return code > 0xFFFF ? 2 : 1; }
// The longest beginning of at most that many units; no character and no emoji is split.
std::string CutToUtf16Length(std::string_view text, int units);
