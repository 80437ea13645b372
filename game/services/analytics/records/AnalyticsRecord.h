#pragma once

#include <string>
#include <string_view>

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

// Keeps values as JSON in the local store. T is any type that Json can read and write.
namespace AnalyticsRecord {

// Returns a default value if the key is missing or its text can't be read.
template <class T>
T Load(std::string_view key) {
  const std::string text = SPrefs::GetString(key);
  return text.empty() ? T() : Json::Read<T>(text).value_or(T());
}

template <class T>
void Save(std::string_view key, const T& value) {
  SPrefs::SetString(key, Json::Write(value));
}

}  // namespace AnalyticsRecord
