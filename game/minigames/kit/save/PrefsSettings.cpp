/*
 * Keeps typed settings in memory and writes each change to Preferences as JSON. Initialise must
 * come first: its defaults decide which keys exist and which type each value has, and Load
 * replaces them with stored values where there are any.
 */
#include "game/minigames/kit/save/PrefsSettings.h"

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "engine/objects/PerApp.h"

namespace tilematch {

namespace {

struct KitSettings {
  std::map<PrefsSettings::Key, PrefsSettings::Value> defaultValues;
  std::map<PrefsSettings::Key, PrefsSettings::Value> values;
};
PerApp<KitSettings> kitSettings;

std::string StoredName(PrefsSettings::Key key) { return PrefsSettings::PREFS_PREFIX + EnumName(key); }

// Every value is stored as JSON. A DateTime is stored in Unix seconds.
template <class T>
std::string StoredText(const T& value) {
  return Json::Write(value);
}
std::string StoredText(const DateTime& value) { return Json::Write(value.Unix()); }

template <class T>
void ReadStored(T& value, const std::string& text) {
  Json::ReadInto(value, text);
}
void ReadStored(DateTime& value, const std::string& text) {
  // If the text can't be read as a number, the value stays as it was, which is the default during
  // Load.
  if (const auto seconds = Json::Read<int64_t>(text)) value = DateTime::FromUnix(*seconds);
}

}  // namespace

void PrefsSettings::Initialise(std::map<Key, Value> defaultValues) {
  kitSettings->defaultValues = std::move(defaultValues);
  Load();
}

void PrefsSettings::Load() {
  kitSettings->values = kitSettings->defaultValues;
  for (auto& [key, value] : kitSettings->values) {
    const std::string text = Preferences::GetText(StoredName(key));
    if (!text.empty()) std::visit([&](auto& typed) { ReadStored(typed, text); }, value);
  }
}

bool PrefsSettings::HasKey(Key key) { return Preferences::Has(StoredName(key)); }

// The value in memory stays as it is. Unless the key is set again, the next Load finds nothing
// stored and uses the default.
void PrefsSettings::RemoveKey(Key key) { Preferences::Delete(StoredName(key)); }

PrefsSettings::Value& PrefsSettings::Current(Key key, const Value& ofType) {
  Value& value = kitSettings->values.at(key);
  if (value.index() != ofType.index()) throw std::invalid_argument("Incorrect settings type");
  return value;
}

void PrefsSettings::Set(Key key, Value value) {
  // Current throws for a key without a default or for a wrong type, so nothing is stored in that
  // case.
  Current(key, value) = value;
  Preferences::SetText(StoredName(key), std::visit([](const auto& typed) { return StoredText(typed); }, value));
}

}  // namespace tilematch
