#pragma once

#include <string>

#include "engine/time/DateTime.h"

// The secret hat's free run, which the player has once a day. A new day begins at midnight in the device's time zone,
// not in UTC.
struct SecretHat {
  static constexpr char PickPlateTime[] = "PickPlateTime";

  // Returns today's date as the text that is stored.
  static std::string Today();
  static bool HasFreePlay();
  // Returns the day of the last free run, or yesterday if there was none.
  static DateTime GetSecretHatEventTime();
  static void UseFreePlay();
  // Uses up today's free run, even if the player lifts the first hat only after midnight. If the game ends before that,
  // the run comes back; see CommitFreeRun.
  static void BeginFreeRun();
  // Call this when the player lifts a hat or leaves the run. From then on, a free run no longer comes back if the game
  // ends.
  static void CommitFreeRun();
  static TimeSpan TimeToFreePlay();
};

struct SecretHatData {
  static SecretHatData& Instance();

  // Set when the player goes on after finding the bunny. Cleared at the next rung.
  bool isPlayAgain = false;
  // The rung that the player is on. Rungs are numbered from 1.
  int LevelCounter = 1;
};
