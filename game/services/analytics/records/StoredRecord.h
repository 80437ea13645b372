#pragma once

#include <string>
#include <string_view>

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

// A described value that stands in the store as JSON.
namespace StoredRecord {

// A fresh one for a key that is missing or unreadable.
template <class T>
T Load(std::string_view key) {
  const std::string text = SPrefs::GetString(key);
  return text.empty() ? T() : Json::Read<T>(text).value_or(T());
}

template <class T>
void Save(std::string_view key, const T& value) {
  SPrefs::SetString(key, Json::Write(value));
}

}  // namespace StoredRecord
