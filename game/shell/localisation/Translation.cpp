#include "game/shell/localisation/Translation.h"

#include <algorithm>
#include <unordered_set>

#include "engine/objects/Log.h"
#include "game/shell/localisation/TermStore.h"

std::shared_ptr<Translation> Translation::Load(const std::string& code) {
  auto table = std::make_shared<Translation>();
  table->LanguageCode = code;
  for (const TermStore::Term& term : TermStore::Get(code).All()) table->KeyValueList.emplace_back(term.key, term.text);
  table->AfterLoad();
  return table->KeyValueList.empty() ? nullptr : table;
}

void Translation::AfterLoad() {
  _keyValueDict.clear();
  _keyValueDict.reserve(KeyValueList.size());
  for (const KeyValueStr_Str& pair : KeyValueList) {
    if (pair.Key.empty()) {
      Log::Error("Translation --> key is null or empty");
    } else {
      _keyValueDict.emplace(pair.Key, pair.Value);
    }
  }
  totalKeyCount = int(_keyValueDict.size());
}

std::string Translation::GetLocalizedString(std::string_view key) const {
  const auto found = _keyValueDict.find(key);
  return found == _keyValueDict.end() ? std::string(key) : found->second;
}

std::vector<std::string> Translation::GetKeysWithPrefix(std::string_view prefix) const {
  std::vector<std::string> keys;
  for (const KeyValueStr_Str& pair : KeyValueList) {
    if (pair.Key.starts_with(prefix)) keys.push_back(pair.Key);
  }
  return keys;
}

const KeyValueStr_Str* Translation::GetKeyPairForKey(std::string_view key) const {
  const auto found = std::ranges::find(KeyValueList, key, &KeyValueStr_Str::Key);
  return found == KeyValueList.end() ? nullptr : &*found;
}

const KeyValueStr_Str* Translation::GetKeyForValue(std::string_view value) const {
  const auto found = std::ranges::find(KeyValueList, value, &KeyValueStr_Str::Value);
  return found == KeyValueList.end() ? nullptr : &*found;
}

void Translation::AddNewKey(const std::string& key, const std::string& value) {
  Log::Info("added new key ", key, " _values ", value);
  KeyValueList.emplace_back(key, value);
}

int Translation::RemoveKey(const std::string& key) {
  return int(std::erase_if(KeyValueList, [key](const KeyValueStr_Str& pair) { return pair.Key == key; }));
}

void Translation::CheckForDuplication() {
  const std::string name = "PartialTranslation-" + LanguageCode;
  std::unordered_set<std::string_view> values;
  _lookUpList.clear();
  for (size_t i = 0; i < KeyValueList.size(); ++i) {
    const KeyValueStr_Str& pair = KeyValueList[i];
    if (_lookUpList.contains(pair.Key)) {
      Log::Error(name, " --> Same Key -->", pair.Key, " at index : ", i);
    } else if (!values.insert(pair.Value).second) {
      Log::Error(name, " --> Same Value -->", pair.Value);
    } else {
      _lookUpList.emplace(pair.Key, pair.Value);
    }
  }
}

void Translation::FindMyWord() const {
  for (size_t i = 0; i < KeyValueList.size(); ++i) {
    if (KeyValueList[i].Key == WordToFind) Log::Error("at index : ", i, " : ", KeyValueList[i].Value);
  }
}

void Translation::FindMyWordByValue() const {
  for (size_t i = 0; i < KeyValueList.size(); ++i) {
    if (KeyValueList[i].Value == WordToFindByValue) Log::Error("at index : ", i, " : ", KeyValueList[i].Key);
  }
}

void Translation::DebugAllKeyValues() const {
  for (const KeyValueStr_Str& pair : KeyValueList) Log::Info("<Color=red>", pair.Value, "</color>");
}

void Translation::ReplaceName() {
  for (KeyValueStr_Str& pair : KeyValueList) {
    if (pair.Key.find(OldName) == std::string::npos) {
      Log::Error("Not Found");
    } else {
      pair.Key = Strings::Replace(pair.Key, OldName, NewName);
    }
  }
}

void Translation::FindDuplicateKeys() const {
  std::unordered_set<std::string_view> seen;
  for (size_t i = 0; i < KeyValueList.size(); ++i) {
    if (!seen.insert(KeyValueList[i].Key).second) Log::Info("Duplicate key = ", KeyValueList[i].Key, " at index ", i);
  }
}

void Translation::FindAndRemoveDuplicateKeys() {
  std::unordered_set<std::string> seen;
  std::erase_if(KeyValueList, [&](const KeyValueStr_Str& pair) { return !seen.insert(pair.Key).second; });
}

void Translation::AddToList() { std::ranges::move(Strings::Split(KeysToAdd, '\n'), std::back_inserter(KeysToAddArr)); }

void Translation::FinallyAdd() {
  for (const std::string& key : KeysToAddArr) KeyValueList.emplace_back(key, key);
}
