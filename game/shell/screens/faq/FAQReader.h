#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Reads questions and answers from a property list: one "dict" whose keys are the topics and whose dicts hold, for
// each of them, questions as "key" and answers as "string".
class FAQReader {
 public:
  struct Dict {
    std::vector<std::string> Key;
    std::vector<std::string> String;
    std::vector<Dict> Dict2;
  };
  struct Plist {
    FAQReader::Dict Dict;
    double Version = 0;
    std::string Text;
  };

  // None, and an error in the log, for a text that is no such list.
  static std::optional<Plist> ImportXml(std::string_view text);

  explicit FAQReader(std::string_view text) { ReadFile(text); }
  void ReadFile(std::string_view text);

  Plist plist;
  bool Read = false;
};
