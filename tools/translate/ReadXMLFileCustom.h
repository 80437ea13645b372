#pragma once

#include <string>
#include <string_view>
#include <vector>

struct XML_KeyValuePair {
  std::string mainKey;
  // One text for each language, in the order of the file.
  std::vector<std::string> languageStrings;
};

// Reads the files that TranslateAllLanguage writes. These look like XML, but nothing in them is escaped. The first key
// belongs to the first array, the second key to the second one, and so on, whatever lies between them.
class ReadXMLFileCustom {
 public:
  // These three return all blocks of one tag, together with the tag, such as "<key>Play</key>".
  static std::vector<std::string> ReadAllKeyTag(std::string_view text);
  static std::vector<std::string> ReadAllArrayTag(std::string_view text);
  static std::vector<std::string> ReadAllStringKey(std::string_view text);
  // Returns the text inside the first block of that tag, or an empty text.
  static std::string ExtractString(std::string_view s, std::string_view tag);

  // Reads `textFile` into `outPutOfParse`. A key without an array gets no texts.
  void ReadString();
  // Removes tabs and line breaks from keys that contain a player's name, a cat's name or a coloured parameter.
  void RemoveSpaceAndNewline();
  // Logs a warning for each key that differs from its English text, which is the first one.
  void RecheckKeyAndEnglishKey() const;
  void FindInList() const;
  void RemoveDuplicateKeys();
  // Does nothing, because the text is already in memory.
  void StartFileRead() {}

  std::string textFile;
  std::vector<XML_KeyValuePair> outPutOfParse;
  std::string valueToFind;
};
