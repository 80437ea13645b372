/*
 * Runs one import from the command line and prints the files it changed. After checking the words,
 * main reads the input, starts an App with a temporary data folder, and calls EventTuning,
 * ImportTable or SheetImport. All of them return the changed paths, and report errors by
 * exceptions, which main turns into a message and an exit code.
 */
#include <iostream>

#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/run/App.h"
#include "game/devtools/sheets/CSVParser.h"
#include "game/shell/localisation/Translation.h"
#include "tools/importer/ContentSources.h"
#include "tools/importer/EventTuning.h"
#include "tools/importer/MultiLangScriptableFiller.h"
#include "tools/importer/SheetImport.h"
#include "tools/translate/ReadXMLFileCustom.h"
#include "tools/translate/TextFile.h"

namespace {

// Differs from EXIT_FAILURE, so a script can tell a wrong call from a failed import.
constexpr int kMisused = 2;
constexpr char kUsage[] =
    "tools/import-sheet KIND FILE.csv     levels, characters, tasks, dialogues, makeovers, animations or terms-CODE\n"
    "tools/import-sheet tuning-out FOLDER   writes the events' schedules and the race's prizes there, as JSON\n"
    "tools/import-sheet tuning FOLDER       takes them back into the content\n"
    "tools/import-sheet table FILE CODE...   a translators' table, JSON or XML, with these languages; \"en\" first\n";

using Words = std::vector<std::string>;

// Throws if an entry doesn't have one text for each language. The message names the line of each such entry.
void CheckTable(const MultiLangScriptableFiller::Dict& table, const Words& codes, const std::string& file,
                const std::string& text) {
  if (table.key.empty()) throw std::runtime_error(file + ": the table has no entries");
  std::vector<std::string> problems;
  for (size_t entry = 0; entry < table.key.size(); ++entry) {
    // `array` may be shorter than `key`. An entry without a partner counts as having no texts, and
    // isn't read past the end.
    const size_t texts = entry < table.array.size() ? table.array[entry].string1.size() : 0;
    if (texts == codes.size()) continue;
    problems.push_back(Concat(PlaceInFile(file, text, table.key[entry]), ": \"", table.key[entry], "\" has ", texts,
                              " texts, but ", codes.size(), " languages were named"));
  }
  if (!problems.empty()) throw std::runtime_error(Strings::Join(problems, "\n"));
}

Words ImportTable(const std::string& file, const std::string& text, const Words& codes,
                  const std::filesystem::path& content) {
  // The filler keeps a pointer to this object, so it is declared first and outlives the filler.
  ReadXMLFileCustom xml;
  MultiLangScriptableFiller filler;
  // XML is recognised by its first character after any white space. All other text is taken as
  // JSON.
  filler._canDirectFetchFromXml = Strings::Trim(text).starts_with('<');
  filler._readXMLFileCustom = &xml;
  filler._langJsonFile = xml.textFile = text;
  if (filler._canDirectFetchFromXml) xml.ReadString();
  // The order of the codes matters: text i of an entry belongs to language i.
  for (const std::string& code : codes) {
    if (!filler.translations.emplace_back(Translation::Load(code))) throw std::runtime_error("No language " + code);
  }
  filler.LoadText();
  // Must come before the filling. The filler's own check is for too many texts, while this one
  // also finds too few: with three languages, an entry with two texts is refused.
  CheckTable(filler._format.dict, codes, file, text);
  filler.FillScriptables();
  ContentSources sources(content);
  // Starts at 1 because main demands "en" as the first code. The English texts only serve to find
  // the keys.
  for (size_t language = 1; language < codes.size(); ++language) {
    for (const KeyValueStr_Str& pair : filler.translations[language]->KeyValueList) {
      // The texts of the story and the names of the choices are not in these files. They are translated in
      // content/languages/<code>/story/.
      if (!sources.SetTerm(pair.Key, codes[language], pair.Value)) std::cout << "passed over " << pair.Key << "\n";
    }
  }
  return sources.Save();
}

}  // namespace

int main(int count, char** values) try {
  const Words words(values + 1, values + count);
  // Needs at least four words, such as "table words.json en de". The size is tested first, so that
  // the words may be read.
  const bool isTable = words.size() > 3 && words[0] == "table" && words[2] == "en";
  if (!isTable && words.size() != 2) {
    std::cerr << kUsage;
    return kMisused;
  }
  const bool isTuning = words[0] == "tuning" || words[0] == "tuning-out";
  // For the tuning commands the second word is a folder, so there is no file to read. The empty
  // text only passes the check below.
  const std::optional<std::string> text = isTuning ? "" : ReadWholeFile(words[1]);
  if (!text) throw std::runtime_error("Cannot read " + words[1]);
  // Declared before the app, so that the folder is removed only after the app has ended.
  const TempFolder data;
  Setup setup;
  setup.content = Setup::GameContent();
  setup.dataFolder = data.Path();
  const App app(setup);
  const std::filesystem::path content = Setup::ProjectFolder() / "content";
  const Words changed = words[0] == "tuning-out" ? EventTuning::WriteTo(words[1])
                        : isTuning               ? EventTuning::TakeFrom(words[1], content)
                        : isTable ? ImportTable(words[1], *text, Words(words.begin() + 2, words.end()), content)
                                  : SheetImport::Run(words[0], *text, content);
  for (const std::string& file : changed) std::cout << "changed " << file << "\n";
  if (changed.empty()) std::cout << "The content has all of that already.\n";
  return EXIT_SUCCESS;
} catch (const SheetError& error) {
  // `values[2]` exists here, because each import runs only with at least two words. The second
  // word is the file.
  std::cerr << values[2] << ", " << error.what() << "\nNothing was written.\n";
  return EXIT_FAILURE;
} catch (const std::exception& error) {
  std::cerr << error.what() << "\nNothing was written.\n";
  return EXIT_FAILURE;
}
