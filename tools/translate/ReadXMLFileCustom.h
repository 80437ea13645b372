#pragma once

#include <string>
#include <string_view>
#include <vector>

struct XML_KeyValuePair {
  std::string mainKey;
  // One for each language, in the order of the file.
  std::vector<std::string> languageStrings;
};

// Reads what TranslateAllLanguage wrote. Nothing in it is escaped, so it is no XML: the n-th key goes with the n-th
// array, whatever lies between them. The checks report to the log.
class ReadXMLFileCustom {
 public:
  // The blocks with their tags.
  static std::vector<std::string> ReadAllKeyTag(std::string_view text);
  static std::vector<std::string> ReadAllArrayTag(std::string_view text);
  static std::vector<std::string> ReadAllStringKey(std::string_view text);
  // What stands in the first block of that tag.
  static std::string ExtractString(std::string_view s, std::string_view tag);

  // From textFile into outPutOfParse. A key without an array gets no strings.
  void ReadString();
  // From the keys that hold a name or a coloured parameter.
  void RemoveSpaceAndNewline();
  // Warns of each key that differs from its first string, the English one.
  void RecheckKeyAndEnglishKey() const;
  void FindInList() const;
  void RemoveDuplicateKeys();
  // There is nothing to prepare: the text is in memory.
  void StartFileRead() {}

  std::string textFile;
  std::vector<XML_KeyValuePair> outPutOfParse;
  std::string valueToFind;
};
