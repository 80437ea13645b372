/*
 * Passes calls on to the engine's Preferences and keeps no state of its own. Booleans are the
 * exception: the store has no type for them, so SetBool writes a text and GetBool converts
 * whatever type it finds.
 */
#include "game/core/store/SPrefs.h"

#include "engine/files/Preferences.h"
#include "engine/json/Node.h"

namespace SPrefs {

bool HasKey(std::string_view key) { return Preferences::Has(key); }
int GetInt(std::string_view key, int defaultValue) { return Preferences::GetInt(key, defaultValue); }
float GetFloat(std::string_view key, float defaultValue) { return Preferences::GetFloat(key, defaultValue); }
std::string GetString(std::string_view key, std::string_view defaultValue) {
  return Preferences::GetText(key, defaultValue);
}
bool GetBool(std::string_view key, bool defaultValue) {
  const std::optional<Preferences::Value> stored = Preferences::Get(key);
  // The default counts only if the key is missing. Json::Node gives the three stored types one
  // common conversion to a boolean.
  return stored ? std::visit([](const auto& value) { return Json::Node(value).Bool(); }, *stored) : defaultValue;
}

void SetInt(std::string_view key, int value) { Preferences::SetInt(key, value); }
void SetFloat(std::string_view key, float value) { Preferences::SetFloat(key, value); }
void SetString(std::string_view key, std::string_view value) { Preferences::SetText(key, value); }
// The entry becomes a text, so GetInt returns its default for it, not 1 or 0.
void SetBool(std::string_view key, bool value) { SetString(key, value ? "True" : "False"); }

void DeleteKey(std::string_view key) { Preferences::Delete(key); }
void DeleteAll() { Preferences::DeleteAll(); }
void Save() { Preferences::Save(); }

}  // namespace SPrefs
