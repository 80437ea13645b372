#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ordered.h"

// Has texts translated by the service, into the form that ReadXMLFileCustom reads. A failed translation leaves no line,
// and stands in `missing`.
class TranslateAllLanguage {
 public:
  // The paths begin in the folder of the tool's settings.
  TranslateAllLanguage();

  // Into FinalString: for each text its key and an array of its translations.
  void TranslateAllData();
  // Into languageTranslateFinalString: the translations alone, by language.
  void TranslateAllWithlanguageCodeData();
  // These write the one and the other; they throw when a file cannot be written.
  void CreateNewFile() const;
  void CreateEveryNewFile() const;

  std::string languageCodeInput = "en";
  std::vector<std::string> languageCodesOutput;
  std::vector<std::string> Translatetextes;
  std::string path;
  // {0} is the language's code.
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
