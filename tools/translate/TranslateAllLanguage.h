#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ordered.h"

// Lets the translation service translate texts, and writes them in the form that ReadXMLFileCustom reads. If a
// translation fails, its line is left out and the text is added to `missing`.
class TranslateAllLanguage {
 public:
  // The output files go to the folder in the tool's settings.
  TranslateAllLanguage();

  // Fills FinalString with a key for each text, followed by an array of its translations.
  void TranslateAllData();
  // Fills languageTranslateFinalString with the translations alone, for each language.
  void TranslateAllWithlanguageCodeData();
  // These two write the results to files: the first one FinalString, the second one languageTranslateFinalString. Both
  // throw if a file can't be written.
  void CreateNewFile() const;
  void CreateEveryNewFile() const;

  std::string languageCodeInput = "en";
  std::vector<std::string> languageCodesOutput;
  std::vector<std::string> Translatetextes;
  std::string path;
  // {0} stands for the code of the language.
  std::string pathwithLanguage;
  std::vector<std::string> FinalString;
  struct Gap {
    std::string code;
    std::string text;
  };
  std::vector<Gap> missing;
  OrderedMap<std::string, std::vector<std::string>> languageTranslateFinalString;

 private:
  void AppendTranslation(std::vector<std::string>& lines, const std::string& code, const std::string& text);
};
