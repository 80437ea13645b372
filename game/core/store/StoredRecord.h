#pragma once

#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/core/store/SPrefs.h"

// Stores a whole struct as one JSON text under one key of the local store.
namespace StoredRecord {

// Returns std::nullopt if there is nothing under the key. If the text can't be read, deletes it and returns
// std::nullopt too.
template <class Record>
std::optional<Record> Load(std::string_view key) {
  if (!SPrefs::HasKey(key)) return {};
  std::optional<Record> record = Json::Read<Record>(SPrefs::GetString(key));
  if (record) return record;
  Log::Error(" Error: in Key ", key, "  ", Json::Error());
  SPrefs::DeleteKey(key);
  return {};
}

template <class Record>
void Save(std::string_view key, const Record& record) {
  const std::string text = Json::Write(record);
  if (text != SPrefs::GetString(key)) SPrefs::SetString(key, text);
}

}  // namespace StoredRecord
