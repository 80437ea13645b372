#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Reads the help screen's topics, questions and answers from an XML text like this:
//   <plist><dict>
//     <key>Topic</key> <dict> <key>Question</key> <string>Answer</string> ... </dict>
//   </dict></plist>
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

  // If the text has another format, logs an error and returns nothing.
  static std::optional<Plist> ImportXml(std::string_view text);

  explicit FAQReader(std::string_view text) { ReadFile(text); }
  void ReadFile(std::string_view text);

  Plist plist;
  bool Read = false;
};
