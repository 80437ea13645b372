#pragma once

#include <string>
#include <string_view>

template <class T>
class Description;

// content/settings/translation-tool.json.
struct TranslationToolSettings {
  static const TranslationToolSettings& Get();
  static void Describe(Description<TranslationToolSettings>& type);

  // Of the machine-translation service, without a path.
  std::string address;
  // Where the tools write.
  std::string folder = ".";
};

namespace TranslateExtension {

// Runs the App until the service has answered. Only the first segment of the answer is taken; after any failure
// `wordOutput` is empty.
bool TryAutoTranslate(std::string_view languageCodeInput, std::string_view languageCodeOutput,
                      std::string_view wordInput, std::string& wordOutput);

}  // namespace TranslateExtension
