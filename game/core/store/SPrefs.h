#pragma once

#include <string>
#include <string_view>

// The key-value store. A key keeps one form: an entry of another form answers the default, but for a bool.
namespace SPrefs {

bool HasKey(std::string_view key);
int GetInt(std::string_view key, int defaultValue = 0);
float GetFloat(std::string_view key, float defaultValue = 0);
std::string GetString(std::string_view key, std::string_view defaultValue = {});
// In whichever form it stands there: "True" as SetBool writes it, or 1 as MyDB does.
bool GetBool(std::string_view key, bool defaultValue = false);

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetString(std::string_view key, std::string_view value);
void SetBool(std::string_view key, bool value);

void DeleteKey(std::string_view key);
void DeleteAll();
// Waits for the disk. Without it the changes of a frame are written at its end.
void Save();

}  // namespace SPrefs
