#pragma once

#include <map>
#include <string>
#include <variant>

#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"
#include "game/minigames/kit/audio/Vibration.h"

namespace tilematch {

// The settings of the kit, which are stored in the preferences. Each key has one type. Reading or writing it as another
// type throws an exception.
class PrefsSettings {
 public:
  NAMED_ENUM_IN_CLASS(Key, Vibration, Volume);
  using Value = std::variant<bool, float, int, int64_t, std::string, DateTime, double>;
  static constexpr char PREFS_PREFIX[] = "settings_";

  // The type of a key's default value is also the type of the key.
  static void Initialise(std::map<Key, Value> defaultValues);
  static void Load();

  static bool GetBool(Key key) { return Get<bool>(key); }
  static float GetFloat(Key key) { return Get<float>(key); }
  static int GetInt(Key key) { return Get<int>(key); }
  static int64_t GetLong(Key key) { return Get<int64_t>(key); }
  static std::string GetString(Key key) { return Get<std::string>(key); }
  static DateTime GetDateTime(Key key) { return Get<DateTime>(key); }
  static double GetDouble(Key key) { return Get<double>(key); }
  static void SetBool(Key key, bool value) { Set(key, value); }
  static void SetFloat(Key key, float value) { Set(key, value); }
  static void SetInt(Key key, int value) { Set(key, value); }
  static void SetLong(Key key, int64_t value) { Set(key, value); }
  static void SetString(Key key, std::string value) { Set(key, std::move(value)); }
  static void SetDateTime(Key key, DateTime value) { Set(key, value); }
  static void SetDouble(Key key, double value) { Set(key, value); }
  static bool HasKey(Key key);
  static void RemoveKey(Key key);

 private:
  template <class T>
  static T Get(Key key) {
    return std::get<T>(Current(key, T()));
  }
  static Value& Current(Key key, const Value& ofType);
  static void Set(Key key, Value value);
};

}  // namespace tilematch
