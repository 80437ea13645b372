#pragma once

#include <optional>

#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"

template <class T>
class Description;

// How OpenLevel is stored.
struct LevelRecord {
  // Sure: won, and the player has not moved on. Paid: by a start, which has not told him.
  enum class Stage { None, Open, Begun, Sure, Won, Paid };

  static void Describe(Description<LevelRecord>& type);
  // From the notes of earlier games, which it removes.
  static std::optional<LevelRecord> TakeOlder();
  static bool HasOlder();

  bool operator==(const LevelRecord&) const = default;

  Stage stage = Stage::None;
  int level = 0;
  bool isTip = false;
  bool hasCostLife = false;
  int stars = 0;
  int coins = 0;
  // The last one that was lost, and when.
  int lostLevel = 0;
  DateTime lostAt;
};
ENUM_NAMES(LevelRecord::Stage, None, Open, Begun, Sure, Won, Paid);
