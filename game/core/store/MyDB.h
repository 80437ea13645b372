#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/json/Format.h"
#include "game/core/store/DBKeys.h"

// The form in which MyDB::SETDATA stores a value; none means integer.
using TypeTag = const std::type_info*;

namespace GetTypeClass {

inline TypeTag StringType() { return &typeid(std::string); }
inline TypeTag FloatType() { return &typeid(float); }
inline TypeTag IntType() { return &typeid(int); }

}  // namespace GetTypeClass

// The key-value store with the game's own rules: what a new player starts with, and that coins and stars are never
// owed.
class MyDB {
 public:
  // From the moment a new store is found until the first press of the play button. Not stored.
  static inline bool IsNewGameFirstStart = false;

  MyDB() { CheckFirstRun(); }
  // Gives a new store its defaults. Every start-up, also a restart within the process, calls it before anything else
  // touches the store: whatever was written earlier is wiped.
  static void CheckFirstRun();
  // Wipes the store and the downloaded bundles, and writes the defaults.
  static void ResetDatabase();

  // A missing key reads as 0 or as the empty text.
  static int GetIntData(std::string_view key);
  static float GetFloatData(std::string_view key);
  static std::string GetStringData(std::string_view key);
  static bool HasKey(std::string_view key);

  // The tag chooses the form, not the value: a text needs GetTypeClass::StringType(). An enum is its number or its
  // name. False when the value does not convert; then nothing is stored.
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
