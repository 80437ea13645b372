/*
 * Keeps a list of texts in memory between reading and writing a file. New texts get in through
 * AddIfNew, which keeps the order in which they first came. ReadAllText replaces the whole list
 * and may bring in repeats, which stay until Recheck is called. Nothing reaches the file before
 * WriteAllText.
 */
#include "tools/translate/MultiLanguageTextCollector.h"

#include <algorithm>
#include <regex>

#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "tools/translate/TextFile.h"

namespace {

// An empty text counts as digits too, so WriteAllText leaves out empty texts as well as numbers.
bool IsOnlyDigits(std::string_view text) { return text.find_first_not_of("0123456789") == text.npos; }

}  // namespace

bool MultiLanguageTextCollector::IsSubStringExist(std::string_view fullName, std::string_view substr) {
  if (Strings::Trim(substr).empty() || substr.size() > fullName.size()) return false;
  return std::regex_search(Strings::Lower(fullName), std::regex(Strings::Lower(substr)));
}

void MultiLanguageTextCollector::ReadAllText() { texts = Strings::Split(ReadWholeFile(path).value_or(""), '\n'); }

void MultiLanguageTextCollector::AddThisText(const std::string& str) {
  if (str.find("</color>") != std::string::npos) return;
  for (const std::string& line : Strings::Split(str, '\n')) {
    if (!Strings::Trim(line).empty() && !IsOnlyDigits(line)) AddIfNew(line);
  }
}

void MultiLanguageTextCollector::AppendMainString() {
  for (const std::string& text : AppendStrings) AddIfNew(text);
}

void MultiLanguageTextCollector::Recheck() {
  for (const std::string& text : std::exchange(texts, {})) AddIfNew(text);
}

void MultiLanguageTextCollector::WriteAllText() const {
  std::string file;
  for (const std::string& text : texts) {
    // Compares addresses and not texts, because an earlier text may equal the last one and still
    // needs its line break.
    if (!IsOnlyDigits(text)) file += &text == &texts.back() ? text : text + "\n";
  }
  WriteTextFile(path, file);
}

void MultiLanguageTextCollector::OnCreated() {
  // A second collector destroys its own object and leaves the first one in place.
  if (instance) return Object().Destroy();
  instance = this;
  Object().KeepAcrossScenes();
  ReadAllText();
}

void MultiLanguageTextCollector::AddIfNew(const std::string& text) {
  if (std::ranges::find(texts, text) == texts.end()) texts.push_back(text);
}
