#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/json/Xml.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class ReadXMLFileCustom;
class Translation;

// Copies a translators' table into the tables of the languages. An entry of the table has an English text and its
// translations. These go to all text keys that have this English text.
class MultiLangScriptableFiller final : public Component {
 public:
  struct ArrayItem {
    // One text for each language, in the order of `translations`.
    std::vector<std::string> string1;
  };
  struct Dict {
    std::string Text;
    // `key` has the English texts. `array` has the translations, in the same order: `array[i]` belongs to `key[i]`.
    std::vector<std::string> key;
    std::vector<ArrayItem> array;
  };
  struct Root {
    Dict dict;
  };

  static std::optional<std::string_view> GetLanguageCode(int id);

  // Reads the table. Throws if it isn't valid.
  void LoadText();
  void FindWordInFormat() const;
  void FillScriptables();
  // Empties the tables of all languages except English.
  void ClearSO();
  // These two add each translation under every text key that has the entry's English text. The second one goes through
  // the English list, and expects the table in the same order. Both throw if an entry has more texts than there are
  // languages; so does FillData.
  void FillDataNotUnique();
  void FillDataNotUniqueReverse();
  // Sets each translation only under the first text key that has the entry's English text, at the same place as in the
  // English list.
  void FillData();
  // Does nothing, because the command that runs the filler saves the files.
  void SaveSO() {}

  std::vector<std::shared_ptr<Translation>> translations;
  bool _canDirectFetchFromXml = false;
  std::string _langJsonFile;
  const ReadXMLFileCustom* _readXMLFileCustom = nullptr;
  Root _format;
  std::string wordToFind;
  bool _canSave = false;
  size_t _englishLangIndex = 0;

 private:
  std::vector<size_t> MatchesOf(std::string_view text) const;
  void PlaceByAnySpelling(std::string text, size_t entry);
  bool Place(std::string_view text, size_t entry);
};

// Looks up single texts in an XML property list.
class ReadXML_ForML final : public Component {
 public:
  static inline Ref<ReadXML_ForML> instance;

  // Throws if `textAsset` isn't XML.
  void LoadXML();
  // Finds an element with that name and text, and returns a child of the element that follows it. `stage` is the number
  // of this child, from 0. Returns an empty text if there is none. For example, "key", "Play" and 1 return "Los" from
  // `<key>Play</key><array><string>Play</string><string>Los</string></array>`.
  std::string LoadFromXmlFromMultiLanguage(std::string_view elementName, std::string_view typeName, size_t stage) const;

  void OnCreated() override;

  std::string textAsset;
  Xml::Element xmlDocc;
  bool DataIsReady = false;
};

// Writes the texts that the objects in `suspense` show into a file for the translators. The file is in the data folder.
class GetTextFromSuspense final : public Component {
 public:
  static constexpr char kFile[] = "Scripts/CSV Parser/MultiLang/MultiLanguageSuspense.txt";

  void Gettext();

  std::vector<Ref<GameObject>> suspense;
  // The texts of all calls of Gettext so far.
  std::vector<std::string> allTxt;
};
