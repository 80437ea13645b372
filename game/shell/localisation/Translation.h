#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Strings.h"
#include "game/core/helpers/KeyValueBase.h"

// The texts of one language, as MyLocalizationManager uses them.
class Translation {
 public:
  // Loads the texts from the TermStore. Returns null if the language has none.
  static std::shared_ptr<Translation> Load(const std::string& code);
  // Prepares the search by key. If KeyValueList has a key twice, the first text is used.
  void AfterLoad();

  // Returns the key itself if it has no text.
  std::string GetLocalizedString(std::string_view key) const;
  std::vector<std::string> GetKeysWithPrefix(std::string_view prefix) const;

  // The game calls none of the functions from here on. They are for authors, and search or change KeyValueList. Most of
  // them write to the log.
  void GatherValues() { _values.clear(); }
  void GatherKeys() { _values.clear(); }
  bool IsKeyExitAlready(std::string_view key) const { return GetKeyPairForKey(key) != nullptr; }
  bool IsValueExitAlready(std::string_view value) const { return GetKeyForValue(value) != nullptr; }
  const KeyValueStr_Str* GetKeyPairForKey(std::string_view key) const;
  const KeyValueStr_Str* GetKeyForValue(std::string_view value) const;
  void AddNewKey(const std::string& key, const std::string& value);
  // Returns how many entries were removed.
  int RemoveKey(const std::string& key);
  void CheckForDuplication();
  void FindMyWord() const;
  void FindMyWordByValue() const;
  void DebugAllKeyValues() const;
  // Replaces OldName by NewName in all keys.
  void ReplaceName();
  void FindDuplicateKeys() const;
  void FindAndRemoveDuplicateKeys();
  // These two add new keys, each with itself as its text. First AddToList splits KeysToAdd into lines, then FinallyAdd
  // adds the lines.
  void AddToList();
  void FinallyAdd();

  std::string _values;
  std::string LanguageCode;
  std::vector<KeyValueStr_Str> KeyValueList;
  bool IsPartialTranslation = false;
  std::string WordToFind;
  std::string WordToFindByValue;
  std::string OldName;
  std::string NewName;
  std::string KeysToAdd;
  std::vector<std::string> KeysToAddArr;
  int totalKeyCount = 0;

 private:
  StringMap<std::string> _keyValueDict;
  StringMap<std::string> _lookUpList;
};
