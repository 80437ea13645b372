#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

// Gathers the texts that need translating in a file, one a line. There is one in a process; it reads its file when it
// is created.
class MultiLanguageTextCollector final : public Component {
 public:
  static inline Ref<MultiLanguageTextCollector> instance;

  // `substr` is a regular expression; letter case does not count.
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  // A missing file holds nothing.
  void ReadAllText();
  // Line by line; numbers, what is there already and coloured texts are passed over.
  void AddThisText(const std::string& str);
  void AppendMainString();
  // Drops repeats.
  void Recheck();
  // Throws when the file cannot be written.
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
