/*
 * Keeps versions as a JSON list in MyDB, and turns version documents into maps by number and back.
 * Loading puts the stored list in place of the template in `data`, then fills its gaps from that
 * template. Lookups and updates work directly on `data`, so changes reach the store only when
 * SaveData runs.
 */
#include "game/startup/delivery/versions/BundleDataContainer.h"

#include <algorithm>
#include <charconv>

#include "engine/json/Json.h"
#include "game/core/store/MyDB.h"

template <class Entry, const char* kKey>
void BundleDataContainer<Entry, kKey>::ReadPublished(const Fields& members, Published& published) {
  for (const auto& [name, value] : members) {
    int number = 0;
    const char* const end = name.data() + name.size();
    const std::from_chars_result read = std::from_chars(name.data(), end, number);
    // `from_chars` stops at the first character that doesn't fit, so "12a" gives 12 but ends early
    // and is skipped. An empty name or a number too large for `int` sets `ec`.
    if (read.ec != std::errc() || read.ptr != end) continue;
    if (const std::optional<Entry> entry = Json::Read<Entry>(value.Text())) published[number] = *entry;
  }
}

template <class Entry, const char* kKey>
void BundleDataContainer<Entry, kKey>::LoadData() {
  std::optional<std::vector<Entry>> stored = Json::Read<std::vector<Entry>>(MyDB::GetStringData(kKey));
  if (!stored) return;
  // Stored entries win: with 1 and 2 stored and 1, 2 and 3 in the template, only 3 is added.
  // `exchange` hands out the old list, so `data` can grow during the loop.
  for (const Entry& authored : std::exchange(data, std::move(*stored))) {
    if (!FindData(authored.Number())) data.push_back(authored);
  }
}

template <class Entry, const char* kKey>
void BundleDataContainer<Entry, kKey>::SaveData() const {
  MyDB::SETDATA(kKey, Json::Write(data), GetTypeClass::StringType());
}

template <class Entry, const char* kKey>
Entry* BundleDataContainer<Entry, kKey>::FindData(int number) {
  const auto found = std::ranges::find(data, number, &Entry::Number);
  // The pointer leads into the vector, so it is invalid once `data` grows or is replaced.
  return found == data.end() ? nullptr : &*found;
}

template <class Entry, const char* kKey>
void BundleDataContainer<Entry, kKey>::SetData(const Published& serverData) {
  for (const auto& [number, published] : serverData) {
    if (Entry* const held = FindData(number)) held->TakeVersions(published);
  }
}

template <class Entry, const char* kKey>
Fields BundleDataContainer<Entry, kKey>::ToDictionary() const {
  Fields members;
  for (const Entry& entry : data) members[std::to_string(entry.Number())] = Json::Write(entry);
  return members;
}

template class BundleDataContainer<EpisodeBundleData, DBKeys::BundleAreaDataKey>;
template class BundleDataContainer<LevelBundleData, DBKeys::BundleLevelDataKey>;
