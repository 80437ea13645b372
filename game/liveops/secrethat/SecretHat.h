#pragma once

#include <string>

#include "engine/time/DateTime.h"

// The free run of the day, by the device's calendar.
struct SecretHat {
  static constexpr char PickPlateTime[] = "PickPlateTime";

  // The day as it is stored.
  static std::string Today();
  static bool HasFreePlay();
  // The day of the last free run; yesterday when there was none.
  static DateTime GetSecretHatEventTime();
  static void UseFreePlay();
  // It is that day's, however late the first pick comes.
  static void BeginFreeRun();
  // By a pick, or by leaving.
  static void CommitFreeRun();
  static TimeSpan TimeToFreePlay();
};

struct SecretHatData {
  static SecretHatData& Instance();

  // From a continue to the next rung.
  bool isPlayAgain = false;
  // The rung that is played, from 1.
  int LevelCounter = 1;
};
