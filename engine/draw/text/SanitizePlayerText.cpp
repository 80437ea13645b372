#include "engine/draw/text/SanitizePlayerText.h"

#include <fribidi.h>
#include <hb.h>
#include <unicode/uchar.h>

#include <algorithm>

#include "engine/draw/text/Utf8.h"
#include "engine/objects/Strings.h"

namespace {

// A Braille sign without dots. It is drawn as nothing, although it doesn't count as invisible.
constexpr char32_t kNoDots = U'\u2800';

hb_unicode_general_category_t CategoryOf(char32_t code) {
  return hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
}

bool Misleads(char32_t code) {
  const FriBidiCharType type = fribidi_get_bidi_type(code);
  const hb_unicode_general_category_t category = CategoryOf(code);
  return FRIBIDI_IS_EXPLICIT(type) || FRIBIDI_IS_ISOLATE(type) || category == HB_UNICODE_GENERAL_CATEGORY_CONTROL ||
         category == HB_UNICODE_GENERAL_CATEGORY_LINE_SEPARATOR ||
         category == HB_UNICODE_GENERAL_CATEGORY_PARAGRAPH_SEPARATOR;
}

bool IsSeen(char32_t code) {
  switch (CategoryOf(code)) {
    case HB_UNICODE_GENERAL_CATEGORY_CONTROL:
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_LINE_SEPARATOR:
    case HB_UNICODE_GENERAL_CATEGORY_PARAGRAPH_SEPARATOR:
    case HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR: return false;
    default: return code != kNoDots && !u_hasBinaryProperty(UChar32(code), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
  }
}

// Removes all accents after the fourth on one letter. No script needs that many, and they would cover the lines above
// and below.
void TakeOffPiledAccents(std::u32string& codes) {
  constexpr int kMaxAccents = 4;
  int accents = 0;
  std::erase_if(codes, [&](char32_t code) {
    const hb_unicode_general_category_t category = CategoryOf(code);
    if (category == HB_UNICODE_GENERAL_CATEGORY_FORMAT) return false;
    const bool isAccent = category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
                          category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
    accents = isAccent ? accents + 1 : 0;
    return accents > kMaxAccents;
  });
}

}  // namespace

std::string SanitizePlayerText(std::string_view text, bool keepsLineBreaks) {
  std::u32string codes = Utf8::Decode(text);
  if (std::ranges::none_of(codes, IsSeen)) return {};
  std::ranges::replace_if(
      codes, [&](char32_t code) { return Misleads(code) && !(keepsLineBreaks && code == '\n'); }, U' ');
  TakeOffPiledAccents(codes);
  return Utf8::Encode(codes);
}

std::string IsolateName(std::string name) {
  const auto isRightToLeft = [](char32_t code) {
    const FriBidiCharType type = fribidi_get_bidi_type(code);
    return FRIBIDI_IS_LETTER(type) && FRIBIDI_IS_RTL(type);
  };
  if (std::ranges::none_of(Utf8::Decode(name), isRightToLeft)) return name;
  return Concat("\u2068", name, "\u2069");
}

bool ServesAsName(std::string_view text) {
  const std::string plain = SanitizePlayerText(text);
  return !plain.empty() && Strings::Trim(plain) != "null";
}
