#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

// Collects the texts that need a translation in a file, one a line. There can be only one collector in a process. It
// reads its file when it is created.
class MultiLanguageTextCollector final : public Component {
 public:
  static inline Ref<MultiLanguageTextCollector> instance;

  // True if the regular expression `substr` fits a part of `fullName`, in upper or lower case.
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  // Reads the texts from `path`. A missing file counts as empty.
  void ReadAllText();
  // Adds each line of the text, except numbers and lines that are there already. Adds nothing from a text with coloured
  // parts.
  void AddThisText(const std::string& str);
  void AppendMainString();
  // Removes repeated texts.
  void Recheck();
  // Throws if the file can't be written.
  void WriteAllText() const;

  void OnCreated() override;

  std::vector<std::string> texts;
  std::vector<std::string> AppendStrings;
  std::string path = "Assets/Resources/MultiLanguage.txt";

 private:
  void AddIfNew(const std::string& text);
};

// Marks an object whose texts are to be collected.
class _MultiLanguageHelper final : public Component {};
