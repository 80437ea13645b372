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

// Writes a translators' table into the languages' tables. An entry finds its keys by its English text.
class MultiLangScriptableFiller final : public Component {
 public:
  struct ArrayItem {
    // By language index.
    std::vector<std::string> string1;
  };
  struct Dict {
    std::string Text;
    // The English texts, and in their order the translations.
    std::vector<std::string> key;
    std::vector<ArrayItem> array;
  };
  struct Root {
    Dict dict;
  };

  static std::optional<std::string_view> GetLanguageCode(int id);

  // Throws for a table that cannot be read.
  void LoadText();
  void FindWordInFormat() const;
  void FillScriptables();
  // All but English.
  void ClearSO();
  // Appends under every key that has the entry's text. The second goes by the English list, and expects the table in
  // that order. These and FillData throw at an entry with more texts than there are languages.
  void FillDataNotUnique();
  void FillDataNotUniqueReverse();
  // Under the first such key only, at its place in the English list.
  void FillData();
  // The command that runs the filler saves.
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

// Answers single look-ups in a property list.
class ReadXML_ForML final : public Component {
 public:
  static inline Ref<ReadXML_ForML> instance;

  // Throws for a text that is no XML.
  void LoadXML();
  // Child `stage` of what follows the first element of that name and text that has one; else empty.
  std::string LoadFromXmlFromMultiLanguage(std::string_view elementName, std::string_view typeName, size_t stage) const;

  void OnCreated() override;

  std::string textAsset;
  Xml::Element xmlDocc;
  bool DataIsReady = false;
};

// Writes the texts that some objects show into a file for the translators, in the data folder.
class GetTextFromSuspense final : public Component {
 public:
  static constexpr char kFile[] = "Scripts/CSV Parser/MultiLang/MultiLanguageSuspense.txt";

  void Gettext();

  std::vector<Ref<GameObject>> suspense;
  // Of all runs.
  std::vector<std::string> allTxt;
};
