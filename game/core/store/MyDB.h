#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/json/Format.h"
#include "game/core/store/DBKeys.h"

// The type that a value has in the local store; see MyDB::SETDATA. Null means integer.
using TypeTag = const std::type_info*;

namespace GetTypeClass {

inline TypeTag StringType() { return &typeid(std::string); }
inline TypeTag FloatType() { return &typeid(float); }
inline TypeTag IntType() { return &typeid(int); }

}  // namespace GetTypeClass

// The local store with the rules of the game: a new player gets default values, and coins and stars never fall below 0.
// Reading is the same as with SPrefs.
class MyDB {
 public:
  // True from the creation of a new store until the player first presses the play button. This isn't stored.
  static inline bool IsNewGameFirstStart = false;

  MyDB() { CheckFirstRun(); }
  // Fills a new store with default values. Call this first whenever the game starts or restarts, because it deletes
  // what was written to a new store before.
  static void CheckFirstRun();
  // Deletes the whole store and the downloaded bundles, and stores the default values.
  static void ResetDatabase();

  // These three return 0 or an empty text if the key is missing.
  static int GetIntData(std::string_view key);
  static float GetFloatData(std::string_view key);
  static std::string GetStringData(std::string_view key);
  static bool HasKey(std::string_view key);

  // Stores a value. `tag` decides which type it has in the store, so pass GetTypeClass::StringType() for a text. An
  // enum is stored as its number or its name. Returns false and stores nothing if the value can't be converted.
  template <class T>
  static bool SETDATA(std::string_view key, const T& value, TypeTag tag = nullptr) {
    if constexpr (std::is_enum_v<T> && !NamedEnum<T>) {
      return Store(key, static_cast<int>(value), tag);
    } else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>) {
      return Store(key, MeansInteger(tag) ? FormatValue(static_cast<int>(value)) : FormatValue(value), tag);
    } else {
      return Store(key, value, tag);
    }
  }

  static bool IsMainStorageAndBalanceLessthenZero(std::string_view key, int balance);

 private:
  static bool MeansInteger(TypeTag tag);
  static bool Store(std::string_view key, const FormatValue& value, TypeTag tag);
};
