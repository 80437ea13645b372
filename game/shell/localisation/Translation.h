#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Strings.h"
#include "game/core/helpers/KeyValueBase.h"

// The table of one language.
class Translation {
 public:
  // From the TermStore; none for a language in which it has no text.
  static std::shared_ptr<Translation> Load(const std::string& code);
  // Builds the look-up from KeyValueList. Of two pairs with one key the first holds.
  void AfterLoad();

  // The key itself when it is not there.
  std::string GetLocalizedString(std::string_view key) const;
  std::vector<std::string> GetKeysWithPrefix(std::string_view prefix) const;

  // For authoring tools, like all below. Works on KeyValueList and reports to the log.
  void GatherValues() { _values.clear(); }
  void GatherKeys() { _values.clear(); }
  bool IsKeyExitAlready(std::string_view key) const { return GetKeyPairForKey(key) != nullptr; }
  bool IsValueExitAlready(std::string_view value) const { return GetKeyForValue(value) != nullptr; }
  const KeyValueStr_Str* GetKeyPairForKey(std::string_view key) const;
  const KeyValueStr_Str* GetKeyForValue(std::string_view value) const;
  void AddNewKey(const std::string& key, const std::string& value);
  // How many pairs had it.
  int RemoveKey(const std::string& key);
  void CheckForDuplication();
  void FindMyWord() const;
  void FindMyWordByValue() const;
  void DebugAllKeyValues() const;
  // OldName by NewName, in the keys.
  void ReplaceName();
  void FindDuplicateKeys() const;
  void FindAndRemoveDuplicateKeys();
  // The lines of KeysToAdd go to KeysToAddArr, and from there into the table, each as its own text.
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
