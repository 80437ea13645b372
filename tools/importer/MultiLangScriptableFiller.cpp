/*
 * Fills the lists of translated texts from an exported table, whose rows hold an English text and
 * its translations in the order of the languages. LoadText brings JSON or parsed XML into one
 * format and has to run first. The fill methods then search the English list for each row's text,
 * and give the translations the keys of the English entries they find. The English list is the
 * reference, and these methods neither clear nor extend it. Separate components look up texts
 * directly in an XML table and collect the texts of game objects in a file.
 */
#include "tools/importer/MultiLangScriptableFiller.h"

#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/localisation/Translation.h"
#include "tools/translate/ReadXMLFileCustom.h"

namespace {

// Finds the member of that name, in upper or lower case.
Json::Node MemberOf(const Json::Node& object, std::string_view name) {
  for (const Json::Node& member : object) {
    if (Strings::EqualIgnoringCase(member.Key(), name)) return member;
  }
  return {};
}

std::vector<std::string> TextsOf(const Json::Node& list) {
  std::vector<std::string> texts;
  // An item that is no text becomes an empty one. Leaving it out would shift all later texts to
  // the wrong language.
  for (const Json::Node& item : list) texts.push_back(item.AsText().value_or(""));
  return texts;
}

KeyValueStr_Str PairOf(const KeyValueStr_Str& english, const std::string& text) {
  KeyValueStr_Str pair;
  pair.Key = english.Key;
  pair.Value = text;
  return pair;
}

void ReportUnmatched(std::string_view text, size_t entry) { Log::Error(text, " Match Not Found !! at index: ", entry); }

// Searches depth first for an element with this name and text, and returns child number `stage` of
// the element after it. In <key>Play</key><dict><string>A</string><string>B</string></dict>, the
// name "key", the text "Play" and stage 1 give "B". If the next element has too few children, the
// search goes on. Nothing found differs from an empty text, which ends the search.
std::optional<std::string> LookUp(const Xml::Element& parent, std::string_view name, std::string_view text,
                                  size_t stage) {
  for (auto child = parent.children.begin(); child != parent.children.end(); ++child) {
    const auto next = child + 1;
    const bool isFollowed = next != parent.children.end() && stage < next->children.size();
    if (isFollowed && child->name == name && child->AllText() == text) return next->children[stage].AllText();
    if (auto found = LookUp(*child, name, text, stage)) return found;
  }
  return std::nullopt;
}

}  // namespace

// The id is the position in the table: 0 gives "en", while a negative id or one past the end gives
// nothing.
std::optional<std::string_view> MultiLangScriptableFiller::GetLanguageCode(int id) {
  static constexpr std::string_view kCodes[] = {"en", "fr", "gr", "du", "ch", "it", "bi", "ko", "ar", "va", "sp", "fa",
                                                "po", "ja", "ru", "hi", "gk", "tr", "th", "ha", "ml", "fl", "tg", "pu",
                                                "hu", "my", "uk", "ro", "ta", "be", "te", "pl", "tr", "tr"};
  return id >= 0 && id < std::ssize(kCodes) ? std::optional(kCodes[id]) : std::nullopt;
}

void MultiLangScriptableFiller::LoadText() {
  // Starts from an empty table, so loading twice doesn't double the rows.
  _format = {};
  if (_canDirectFetchFromXml) {
    // Needs the XML reader to have parsed its file already; otherwise the table stays empty.
    for (const XML_KeyValuePair& pair : _readXMLFileCustom->outPutOfParse) {
      _format.dict.key.push_back(pair.mainKey);
      _format.dict.array.push_back({pair.languageStrings});
    }
    return;
  }
  DebugClass::DebugErrorMessage(_langJsonFile);
  const Json::Node table = Json::Parse(_langJsonFile);
  if (!Json::Error().empty()) throw std::runtime_error(Concat("The table cannot be read: ", Json::Error()));
  const Json::Node dict = MemberOf(table, "dict");
  const Json::Node entries = MemberOf(dict, "array");
  _format.dict.Text = MemberOf(dict, "Text").AsText().value_or("");
  _format.dict.key = TextsOf(MemberOf(dict, "key"));
  // Row n of this list belongs to key n, and its texts are in the order of `translations`.
  for (const Json::Node& entry : entries) _format.dict.array.push_back({TextsOf(MemberOf(entry, "string1"))});
}

void MultiLangScriptableFiller::FindWordInFormat() const {
  for (size_t entry = 0; entry < _format.dict.key.size(); ++entry) {
    if (_format.dict.key[entry] == wordToFind) Log::Error(wordToFind, " at index ", entry);
  }
}

void MultiLangScriptableFiller::FillScriptables() {
  // The filling below appends to the lists, so without clearing them a second run would add each
  // pair again.
  ClearSO();
  FillDataNotUnique();
}

void MultiLangScriptableFiller::ClearSO() {
  for (size_t language = 0; language < translations.size(); ++language) {
    if (language != _englishLangIndex) translations[language]->KeyValueList.clear();
  }
}

// Returns all places, because the same English text may stand under several keys. Spaces around
// the texts don't count.
std::vector<size_t> MultiLangScriptableFiller::MatchesOf(std::string_view text) const {
  const std::vector<KeyValueStr_Str>& english = translations.at(_englishLangIndex)->KeyValueList;
  std::vector<size_t> places;
  for (size_t place = 0; place < english.size(); ++place) {
    if (Strings::Trim(english[place].Value) == Strings::Trim(text)) places.push_back(place);
  }
  return places;
}

// Adds a pair for each place and each language but English: a text found at 2 places, in a row of
// 3 languages with English, adds 4 pairs. With no place found it adds nothing and returns false,
// so the caller can try another spelling. A key without a row, or a matched row with more
// languages than there are lists, makes at() throw.
bool MultiLangScriptableFiller::Place(std::string_view text, size_t entry) {
  const std::vector<size_t> places = MatchesOf(text);
  const std::vector<std::string>& texts = _format.dict.array.at(entry).string1;
  for (size_t language = 0; language < texts.size(); ++language) {
    if (language == _englishLangIndex) continue;
    for (const size_t place : places) {
      translations.at(language)->KeyValueList.push_back(
          PairOf(translations[_englishLangIndex]->KeyValueList[place], texts[language]));
    }
  }
  return !places.empty();
}

// Tries several spellings of the text. Exported tables may have "undefined" in their texts, or may have lost the quotes
// around them.
void MultiLangScriptableFiller::PlaceByAnySpelling(std::string text, size_t entry) {
  // Must be made before `text` is moved into the list below. For undefinedPlay the spellings are
  // undefinedPlay, Play, "Play and "Play".
  const std::string plain = Strings::Replace(text, "undefined", "");
  const std::string spellings[] = {std::move(text), plain, '"' + plain, '"' + plain + '"'};
  // Stops at the first spelling that matches, so a row isn't added a second time under another
  // one.
  if (std::ranges::none_of(spellings, [&](const std::string& spelling) { return Place(spelling, entry); })) {
    ReportUnmatched(*std::rbegin(spellings), entry);
  }
}

void MultiLangScriptableFiller::FillDataNotUnique() {
  for (size_t entry = 0; entry < _format.dict.key.size(); ++entry) PlaceByAnySpelling(_format.dict.key[entry], entry);
}

// Goes through the English list instead of the table, and uses the position there as the number of
// the row. So the table needs its rows in the order of the English list, and at least as many. The
// reference stays valid, because Place never adds to this list.
void MultiLangScriptableFiller::FillDataNotUniqueReverse() {
  const std::vector<KeyValueStr_Str>& english = translations.at(_englishLangIndex)->KeyValueList;
  for (size_t entry = 0; entry < english.size(); ++entry) PlaceByAnySpelling(english[entry].Value, entry);
}

// Unlike FillDataNotUnique, uses just the first match and overwrites entries, so the lists needn't
// be cleared before.
void MultiLangScriptableFiller::FillData() {
  for (size_t entry = 0; entry < _format.dict.key.size(); ++entry) {
    const std::string& key = _format.dict.key[entry];
    const std::vector<size_t> places = MatchesOf(key);
    if (places.empty()) ReportUnmatched(key, entry);
    const std::vector<std::string>& texts = _format.dict.array.at(entry).string1;
    for (size_t language = 0; language < texts.size() && !places.empty(); ++language) {
      if (language == _englishLangIndex) continue;
      DebugClass::DebugMessageWithColor(Concat(key, " Matched at : ", places[0]), "green");
      // Puts the pair at the same position as in the English list, if the list is long enough. For
      // place 7, a list of 10 gets a new entry 7, while a list of 5 gets the pair at its end, as
      // entry 5.
      std::vector<KeyValueStr_Str>& list = translations.at(language)->KeyValueList;
      (places[0] < list.size() ? list[places[0]] : list.emplace_back()) =
          PairOf(translations[_englishLangIndex]->KeyValueList[places[0]], texts[language]);
    }
  }
}

void ReadXML_ForML::OnCreated() {
  // The first object stays for the whole run. Later ones, for example from a scene that loads
  // again, neither replace it nor parse the table.
  if (instance) return;
  instance = this;
  Object().KeepAcrossScenes();
  LoadXML();
}

void ReadXML_ForML::LoadXML() {
  std::optional<Xml::Element> top = Xml::Parse(textAsset);
  if (!top) throw std::runtime_error(Concat("The table is no XML: ", Json::Error()));
  xmlDocc = std::move(*top);
  // Set last, so it stays false if the table can't be parsed.
  DataIsReady = true;
}

std::string ReadXML_ForML::LoadFromXmlFromMultiLanguage(std::string_view elementName, std::string_view typeName,
                                                        size_t stage) const {
  // Turns "not found" into an empty text, so the caller can't tell it from an empty translation.
  return LookUp(xmlDocc, elementName, typeName, stage).value_or("");
}

void GetTextFromSuspense::Gettext() {
  for (const Ref<GameObject>& object : suspense) {
    if (!object) {
      Log::Info("|=>| Missing Txt Sus Name : ");
    } else if (const Text* const text = object->GetFirstBelow<Text>()) {
      // An object without a Text is passed over silently, while a missing object is logged.
      allTxt.push_back(text->GetText());
    }
  }
  std::string lines;
  // Empty texts get no line, so line numbers in the file don't match positions in `allTxt`.
  for (const std::string& text : allTxt) lines += text.empty() ? "" : text + "\n";
  if (!UserFiles::Write(kFile, lines)) Log::Error("Cannot write ", kFile);
}
