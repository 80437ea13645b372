#include "game/shell/localisation/TextSearch.h"

#include <unicode/stsearch.h>
#include <unicode/tblcoll.h>

#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Terms.h"

namespace {

struct Reader {
  std::string language;
  std::unique_ptr<icu::Collator> collator;
};
PerApp<Reader> reader;

// Returns null if the library has no data for the language.
icu::RuleBasedCollator* CollatorOfThePlayer() {
  if (!reader->collator || reader->language != Terms::Language()) {
    UErrorCode status = U_ZERO_ERROR;
    reader->language = Terms::Language();
    reader->collator.reset(icu::Collator::createInstance(icu::Locale(reader->language.c_str()), status));
    if (reader->collator) reader->collator->setStrength(icu::Collator::PRIMARY);
  }
  return dynamic_cast<icu::RuleBasedCollator*>(reader->collator.get());
}

// Converts the text to small letters, and "ß" to "ss". So a player who looks for "Straße" finds it after typing
// "stras".
icu::UnicodeString Read(std::string_view text) {
  const bool hasDotlessI = Terms::Language() == "tr";
  return icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), int32_t(text.size())))
      .foldCase(hasDotlessI ? U_FOLD_CASE_EXCLUDE_SPECIAL_I : U_FOLD_CASE_DEFAULT);
}

}  // namespace

bool IsFoundIn(std::string_view text, std::string_view part) {
  part = Strings::Trim(part);
  if (part.empty() || text.empty()) return part.empty();
  UErrorCode status = U_ZERO_ERROR;
  icu::StringSearch search(Read(part), Read(text), CollatorOfThePlayer(), nullptr, status);
  return search.first(status) != USEARCH_DONE && U_SUCCESS(status);
}
