/*
 * Asks for a translation of each text into each output language and collects the results as tagged
 * lines. AppendTranslation does this for one text and one language, and the two public Translate
 * methods differ in whether texts or languages form the outer loop. Each fills its own result, so
 * call it before the Create method that writes that result.
 */
#include "tools/translate/TranslateAllLanguage.h"

#include "engine/json/Format.h"
#include "engine/objects/Log.h"
#include "tools/translate/TextFile.h"
#include "tools/translate/TranslateExtension.h"

namespace {

void WriteLines(const std::string& file, const std::vector<std::string>& lines) {
  WriteTextFile(file, Strings::Join(lines, "\n") + (lines.empty() ? "" : "\n"));
  Log::Info("Final String data :", Strings::Join(lines, " "));
}

}  // namespace

TranslateAllLanguage::TranslateAllLanguage()
    : path(TranslationToolSettings::Get().folder + "/LanguageData.json"),
      pathwithLanguage(TranslationToolSettings::Get().folder + "/LanguageData_{0}.json") {}

void TranslateAllLanguage::TranslateAllData() {
  FinalString.clear();
  // "Play" in two languages gives six lines: the key, the opening of the array, two translations,
  // the end of the array and a blank line. The first language must be English if
  // RecheckKeyAndEnglishKey is to compare the right text.
  for (const std::string& text : Translatetextes) {
    FinalString.insert(FinalString.end(), {Concat("<key>", text, "</key>"), "<array>"});
    for (const std::string& code : languageCodesOutput) AppendTranslation(FinalString, code, text);
    FinalString.insert(FinalString.end(), {std::string("</array>"), std::string()});
  }
}

void TranslateAllLanguage::TranslateAllWithlanguageCodeData() {
  languageTranslateFinalString.clear();
  for (const std::string& code : languageCodesOutput) {
    std::vector<std::string> lines;
    for (const std::string& text : Translatetextes) AppendTranslation(lines, code, text);
    // Stored even if every translation failed, so such a language still gets a file, though an
    // empty one.
    languageTranslateFinalString[code] = std::move(lines);
  }
}

void TranslateAllLanguage::CreateNewFile() const { WriteLines(path, FinalString); }

void TranslateAllLanguage::CreateEveryNewFile() const {
  for (const auto& [code, lines] : languageTranslateFinalString) WriteLines(Format(pathwithLanguage, code), lines);
}

void TranslateAllLanguage::AppendTranslation(std::vector<std::string>& lines, const std::string& code,
                                             const std::string& text) {
  std::string translation;
  if (TranslateExtension::TryAutoTranslate(languageCodeInput, code, text, translation)) {
    lines.push_back(Concat("<string>", translation, "</string>"));
  } else {
    // Neither Translate method clears `missing`, so the gaps of several runs add up.
    missing.push_back({code, text});
  }
}
