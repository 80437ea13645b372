#pragma once

#include <string>
#include <string_view>

template <class T>
class Description;

// The settings in content/settings/translation-tool.json.
struct TranslationToolSettings {
  static const TranslationToolSettings& Get();
  static void Describe(Description<TranslationToolSettings>& type);

  // The address of the translation service, without a path.
  std::string address;
  // The folder in which the tools write their files.
  std::string folder = ".";
};

namespace TranslateExtension {

// Asks the translation service, and runs the App until the answer has come. Takes only the first segment of the answer.
// Returns false with an empty `wordOutput` if anything goes wrong.
bool TryAutoTranslate(std::string_view languageCodeInput, std::string_view languageCodeOutput,
                      std::string_view wordInput, std::string& wordOutput);

}  // namespace TranslateExtension
