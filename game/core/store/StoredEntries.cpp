/*
 * Takes a snapshot of chosen entries in Preferences and can write it back later. Matching sorts
 * the values into one map per type, so that Store gives each entry the type it had before.
 */
#include "game/core/store/StoredEntries.h"

#include "engine/files/Preferences.h"

void StoredEntries::Describe(Description<StoredEntries>& type) {
  type.Field("numbers", &StoredEntries::numbers)
      .Field("fractions", &StoredEntries::fractions)
      .Field("texts", &StoredEntries::texts);
}

StoredEntries StoredEntries::Matching(const std::function<bool(const std::string&)>& isOne) {
  StoredEntries stored;
  for (const std::string& key : Preferences::Keys()) {
    if (!isOne(key)) continue;
    // The result is dereferenced without a check, so `isOne` must not delete entries.
    const Preferences::Value value = *Preferences::Get(key);
    // The variant holds one type at a time, so just one of these three tests succeeds.
    if (const auto* const number = std::get_if<int32_t>(&value)) stored.numbers[key] = *number;
    if (const auto* const fraction = std::get_if<float>(&value)) stored.fractions[key] = *fraction;
    if (const auto* const text = std::get_if<std::string>(&value)) stored.texts[key] = *text;
  }
  return stored;
}

// Overwrites or adds the entries of the snapshot. Other entries stay in the store, even if they
// were added after the snapshot was taken.
void StoredEntries::Store() const {
  for (const auto& [key, value] : numbers) Preferences::Set(key, value);
  for (const auto& [key, value] : fractions) Preferences::Set(key, value);
  for (const auto& [key, value] : texts) Preferences::Set(key, value);
}

// Looks only among the integers, so a key that is stored as a float or a text also gives 0.
int StoredEntries::Number(std::string_view key) const {
  const auto entry = numbers.find(key);
  return entry == numbers.end() ? 0 : entry->second;
}

std::string StoredEntries::Text(std::string_view key) const {
  const auto entry = texts.find(key);
  return entry == texts.end() ? std::string() : entry->second;
}
