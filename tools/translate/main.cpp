/*
 * Runs one of four commands that collect texts, translate them and turn the result into files of
 * terms. main looks the command up in kCommands, sets up an App and passes on the file and the
 * remaining words. `collect` builds the list that `translate` and `split` read, and `terms` reads
 * what `translate` wrote. The commands report trouble with exceptions, which main prints and turns
 * into a failure status.
 */
#include <iostream>

#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/run/App.h"
#include "tools/translate/MultiLanguageTextCollector.h"
#include "tools/translate/ReadXMLFileCustom.h"
#include "tools/translate/TextFile.h"
#include "tools/translate/TranslateAllLanguage.h"
#include "tools/translate/TranslateExtension.h"

namespace {

constexpr int kMisused = 2;
constexpr char kUsage[] =
    "manor-translate collect LIST TEXT...     adds texts to a list, one a line\n"
    "manor-translate translate LIST CODE...   writes LanguageData.json; name \"en\" first\n"
    "manor-translate split LIST CODE...       writes LanguageData_<code>.json for each language\n"
    "manor-translate terms FILE CODE...       checks a LanguageData.json and writes terms_<code>.json for each "
    "language\n";

using Words = std::vector<std::string>;

// Call this once in a run, because a second collector would destroy its own object. OnCreated
// reads the default path, so the list is read again once the path is set, which replaces those
// first texts.
MultiLanguageTextCollector& OpenList(const std::string& file) {
  auto& collector = GameObject::Create("Collector").Add<MultiLanguageTextCollector>();
  collector.path = file;
  collector.ReadAllText();
  collector.Recheck();
  std::erase(collector.texts, "");
  return collector;
}

void Collect(const std::string& file, const Words& texts) {
  MultiLanguageTextCollector& collector = OpenList(file);
  for (const std::string& text : texts) collector.AddThisText(text);
  collector.WriteAllText();
}

TranslateAllLanguage TranslatorOf(const std::string& file, const Words& codes) {
  // ReadAllText takes a missing file for an empty one, so the check here gives the user the true
  // reason. Collect doesn't check, and can therefore start a new list.
  if (!std::filesystem::is_regular_file(file)) throw std::runtime_error(file + ": there is no such file");
  TranslateAllLanguage translator;
  translator.Translatetextes = OpenList(file).texts;
  translator.languageCodesOutput = codes;
  if (translator.Translatetextes.empty()) throw std::runtime_error(file + ": there is no text to translate");
  return translator;
}

// Throws if texts are missing. All other texts have been written by then.
void RefuseGaps(const std::vector<std::string>& gaps) {
  if (!gaps.empty()) throw std::runtime_error(Strings::Join(gaps, "\n"));
}

// Reads the list again to name the line of each text. Call it after the files are written, because
// it throws if there are gaps.
void RefuseGaps(const TranslateAllLanguage& translator, const std::string& file) {
  const std::string list = ReadWholeFile(file).value_or("");
  std::vector<std::string> gaps;
  for (const auto& [code, text] : translator.missing)
    gaps.push_back(Concat(PlaceInFile(file, list, text), ": \"", text, "\" was not translated into ", code));
  RefuseGaps(gaps);
}

void Translate(const std::string& file, const Words& codes) {
  TranslateAllLanguage translator = TranslatorOf(file, codes);
  translator.TranslateAllData();
  translator.CreateNewFile();
  RefuseGaps(translator, file);
}

void Split(const std::string& file, const Words& codes) {
  TranslateAllLanguage translator = TranslatorOf(file, codes);
  translator.TranslateAllWithlanguageCodeData();
  translator.CreateEveryNewFile();
  RefuseGaps(translator, file);
}

void WriteTerms(const std::string& file, const Words& codes) {
  const std::optional<std::string> text = ReadWholeFile(file);
  if (!text) throw std::runtime_error("Cannot read " + file);
  ReadXMLFileCustom reader;
  reader.textFile = *text;
  reader.ReadString();
  reader.RemoveSpaceAndNewline();
  reader.RemoveDuplicateKeys();
  reader.RecheckKeyAndEnglishKey();
  if (reader.outPutOfParse.empty()) throw std::runtime_error(file + ": there is no <key> with its <array>");
  // Code i belongs to text i of each entry, so the codes must come in the order in which the file
  // was translated. With the codes en and de, an entry with only one text goes into neither file
  // and is reported below.
  for (size_t i = 0; i < codes.size(); ++i) {
    Json::Node terms = Json::Node::Object();
    for (const XML_KeyValuePair& pair : reader.outPutOfParse) {
      // Leave out an entry with missing translations, because nobody can tell in which languages its other texts are.
      if (pair.languageStrings.size() == codes.size()) terms.Set(pair.mainKey, pair.languageStrings[i]);
    }
    WriteTextFile(Concat(TranslationToolSettings::Get().folder, "/terms_", codes[i], ".json"),
                  terms.ToText(Json::Indented) + "\n");
  }
  // Gaps are reported only now, so that the complete entries are on disk before RefuseGaps throws.
  std::vector<std::string> gaps;
  for (const auto& [key, texts] : reader.outPutOfParse) {
    if (texts.size() != codes.size())
      gaps.push_back(Concat(PlaceInFile(file, *text, key), ": \"", key, "\" was left out: it has ", texts.size(),
                            " texts for ", codes.size(), " languages"));
  }
  RefuseGaps(gaps);
}

// A new command needs only a function with this signature and an entry here, besides its line in
// kUsage.
constexpr std::pair<std::string_view, void (*)(const std::string&, const Words&)> kCommands[] = {
    {"collect", Collect}, {"translate", Translate}, {"split", Split}, {"terms", WriteTerms}};

}  // namespace

int main(int count, char** values) try {
  const Words words(values + 1, values + count);
  for (const auto& [name, run] : kCommands) {
    // A command needs a file and at least one more word. Otherwise the loop runs out, and the
    // usage is printed.
    if (words.size() < 3 || words[0] != name) continue;
    // Declared before the App, so it is destroyed after it, and the App has its data folder to the
    // end.
    const TempFolder data;
    Setup setup;
    setup.content = Setup::GameContent();
    setup.dataFolder = data.Path();
    // With workers, TryAutoTranslate sleeps between the steps of the App.
    setup.workers = true;
    const App app(setup);
    run(words[1], Words(words.begin() + 2, words.end()));
    return EXIT_SUCCESS;
  }
  std::cerr << kUsage;
  return kMisused;
} catch (const std::exception& error) {
  std::cerr << error.what() << "\n";
  return EXIT_FAILURE;
}
