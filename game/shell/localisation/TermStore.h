#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Ordered.h"
#include "engine/objects/Strings.h"

class Reading;

// Every text that a player reads, in every language: the files of content/terms/ as one. See README.md.
class TermStore {
 public:
  static constexpr char kEnglish[] = "en";

  struct Term {
    std::string key;
    // By language code. English is always there; it is the key unless the file says otherwise.
    OrderedMap<std::string, std::string> texts;
    // "content/terms/shell.json:12".
    std::string place;
  };

  // The game's own, read on first need.
  static const TermStore& Get();
  // It is read again when it is next needed.
  static void Forget();

  // Of a term that stands twice the first holds.
  void Add(const Json::Node& file);

  // In the order of the files.
  const std::vector<Term>& All() const { return terms; }
  const Term* Find(std::string_view key) const;
  // None for an unknown term, and for one without a text in that language.
  const std::string* TextOf(std::string_view key, const std::string& languageCode) const;

  // What is wrong, a line each: a term that lacks one of these languages, whose placeholders or tags differ from the
  // English ones, or that stands twice with different texts.
  std::vector<std::string> Flaws(const std::vector<std::string>& languageCodes) const;
  // A line for each "@term" in a template or scene that the store lacks.
  std::vector<std::string> UnknownTermsIn(const Json::Node& content) const;
  // For the check of a record that names terms without the sign.
  void Expect(const Json::Node& term, Reading& faults) const;

 private:
  std::string WhyUnknown(std::string_view key) const;

  std::vector<Term> terms;
  std::vector<Term> repeats;
  StringMap<size_t> indexByKey;
};
