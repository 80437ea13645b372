#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Format.h"
#include "engine/json/Plurals.h"
#include "engine/objects/Event.h"

// Translated texts. Each has a text key, which is called "term" in names. A Text that is set to "@Lives" shows the
// translation of the key "Lives", and follows when the player changes the language.
class Terms {
 public:
  struct Found {
    Found(std::string text, PluralRule plurals = PluralRule::One) : text(std::move(text)), plurals(plurals) {}

    std::string text;
    // The plural rule of the language that `text` is in. If a translation is missing, that may not be the player's
    // language.
    PluralRule plurals;
  };
  // Returns nullopt for an unknown text key.
  using Lookup = std::function<std::optional<Found>(std::string_view term)>;

  // These two set the function that finds the translations, and call Changed. The first one drops the function when its
  // owner is destroyed.
  static void SetLookup(Owner owner, Lookup lookup);
  static void SetLookup(Lookup lookup);
  // Sets the language by its ISO code, such as "ja" or "pt-BR". By default it is that of the device. The fonts of the
  // theme depend on it.
  static void SetLanguage(std::string_view language);
  static const std::string& Language();

  // Returns the translation, or the text key itself if there is none.
  static std::string Get(std::string_view term);
  // Also fills in the arguments, like FormatLocal. "{0} {0|move|moves}" picks the form of the word that fits the
  // number. Names in Arabic or Hebrew are passed through IsolateName.
  static std::string Get(std::string_view term, const std::vector<FormatValue>& arguments);
  static bool Has(std::string_view term);
  // "@Lives" is translated, "@@home" becomes "@home", and any other text stays as it is.
  static std::string Resolve(std::string_view text);

  // Updates every Text, then raises OnChanged. Call this when translations have changed.
  static void Changed();
  static Event<> OnChanged;
};
