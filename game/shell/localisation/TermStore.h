#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

class Reading;

// All texts of one language by their keys, from all of the language's files. See README.md.
class TermStore {
 public:
  static constexpr char kEnglish[] = "en";

  struct Term {
    std::string key;
    std::string text;
  };

  // Returns the game's texts in a language, and loads them if necessary. English has every key. Only English and the
  // language that was asked for last stay in memory.
  static const TermStore& Get(const std::string& languageCode = kEnglish);
  // Frees the texts of all languages. They are loaded again when they are next needed.
  static void Forget();

  // If a key is there already, its first text stays.
  void Add(const Json::Node& file);

  // Returns the texts in the order of the files.
  const std::vector<Term>& All() const { return terms; }
  const std::string* Find(std::string_view key) const;

  // Returns a message for each text key in `content` that has no text, with or without "@". Also returns one for each
  // label whose text has a placeholder like "{0}", because only code could fill it.
  std::vector<std::string> UnknownTermsIn(const Json::Node& content) const;
  // Reports a fault if the store has no text for `term`. For fields that contain text keys without "@".
  void CheckTerm(const Json::Node& term, Reading& faults) const;

 private:
  std::string WhyUnknown(std::string_view key) const;

  std::vector<Term> terms;
  StringMap<size_t> indexByKey;
};
