#pragma once

#include <string>
#include <string_view>

// The local store, which the engine keeps in its Preferences. Each entry is an integer, a float or a text. If you read
// an entry as another type, you get the default. Only GetBool reads all types.
namespace SPrefs {

bool HasKey(std::string_view key);
int GetInt(std::string_view key, int defaultValue = 0);
float GetFloat(std::string_view key, float defaultValue = 0);
std::string GetString(std::string_view key, std::string_view defaultValue = {});
// Reads an entry of any type: "True" from SetBool, or 1 from MyDB.
bool GetBool(std::string_view key, bool defaultValue = false);

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetString(std::string_view key, std::string_view value);
void SetBool(std::string_view key, bool value);

void DeleteKey(std::string_view key);
void DeleteAll();
// Writes all changes to the disk, and returns when that is done. Without this call, they are written at the end of the
// frame.
void Save();

}  // namespace SPrefs
