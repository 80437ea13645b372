#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Format.h"
#include "engine/json/Plurals.h"
#include "engine/objects/Event.h"

// Translated texts. A Text that is given "@Lives" shows the term "Lives" and follows every change of language.
class Terms {
 public:
  struct Found {
    Found(std::string text, PluralRule plurals = PluralRule::One) : text(std::move(text)), plurals(plurals) {}

    std::string text;
    // The rule of the language in which the text is.
    PluralRule plurals;
  };
  // Answers none for a term that it does not know.
  using Lookup = std::function<std::optional<Found>(std::string_view term)>;

  // The lookup is dropped with its owner. Both setters call Changed.
  static void SetLookup(Owner owner, Lookup lookup);
  static void SetLookup(Lookup lookup);
  // An ISO code, as in "ja" or "pt-BR"; until it is set, the device's. It picks the theme's fonts.
  static void SetLanguage(std::string_view language);
  static const std::string& Language();

  // The translation, or else the term itself.
  static std::string Get(std::string_view term);
  // Filled as by FormatLocal, with the form of a word that fits a number: "{0} {0|move|moves}".
  static std::string Get(std::string_view term, const std::vector<FormatValue>& arguments);
  static bool Has(std::string_view term);
  // "@Lives" translated, "@@home" as "@home", any other text as it is.
  static std::string Resolve(std::string_view text);

  // Refreshes every label, then raises OnChanged.
  static void Changed();
  static Event<> OnChanged;
};
