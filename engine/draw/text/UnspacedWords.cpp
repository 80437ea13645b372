/*
 * Tells letters of scripts written without spaces from others, and finds word ends by walking a
 * shared line-break iterator over the whole text.
 */
#include "engine/draw/text/UnspacedWords.h"

#include <unicode/brkiter.h>

#include <memory>

#include "engine/objects/PerApp.h"

namespace {

struct Dictionary {
  UErrorCode error = U_ZERO_ERROR;
  std::unique_ptr<icu::BreakIterator> breaks{icu::BreakIterator::createLineInstance(icu::Locale::getRoot(), error)};
};
PerApp<Dictionary> dictionary;

}  // namespace

bool UnspacedWords::HasLetter(char32_t code) {
  const bool isThaiOrLao = code >= 0x0E01 && code < 0x0F00;
  const bool isBurmese = code >= 0x1000 && code < 0x10A0;
  const bool isKhmer = code >= 0x1780 && code < 0x1800;
  return isThaiOrLao || isBurmese || isKhmer;
}

std::vector<bool> UnspacedWords::Ends(std::u32string_view text) {
  std::vector<bool> ends(text.size());
  // Without break data, no character counts as a word end.
  if (U_FAILURE(dictionary->error)) return ends;
  const auto units = icu::UnicodeString::fromUTF32(reinterpret_cast<const UChar32*>(text.data()), int(text.size()));
  dictionary->breaks->setText(units);
  int unit = 0;
  for (size_t place = 0; place < text.size(); ++place) {
    // The iterator counts UTF-16 units, so its offset moves by 2 after a character above U+FFFF,
    // and by 1 otherwise.
    unit += U16_LENGTH(text[place]);
    ends[place] = dictionary->breaks->isBoundary(unit);
  }
  return ends;
}
