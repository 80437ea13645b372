#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

class Reading;

// The texts of one language by their keys: all files of its terms as one. See README.md.
class TermStore {
 public:
  static constexpr char kEnglish[] = "en";

  struct Term {
    std::string key;
    std::string text;
  };

  // The game's own, read on first need. English has every key. Asking for a language lets go of all others but English.
  static const TermStore& Get(const std::string& languageCode = kEnglish);
  // Lets go of all terms. They are read again when they are next needed.
  static void Forget();

  // Of a term that stands twice the first holds.
  void Add(const Json::Node& file);

  // In the order of the files.
  const std::vector<Term>& All() const { return terms; }
  const std::string* Find(std::string_view key) const;

  // A line for each "@term", and for each text that looks like a term's key, that the store lacks; and for each label
  // with places that nobody fills.
  std::vector<std::string> UnknownTermsIn(const Json::Node& content) const;
  // For the check of a record that names terms without the sign.
  void CheckTerm(const Json::Node& term, Reading& faults) const;

 private:
  std::string WhyUnknown(std::string_view key) const;

  std::vector<Term> terms;
  StringMap<size_t> indexByKey;
};
