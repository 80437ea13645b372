#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"

// The part of a countdown that exists while it runs. MyActiveEntryLog is the part that is saved.
struct MyActiveTimeEntry {
  MyActiveTimeEntry() = default;
  // Creates a countdown that begins now.
  MyActiveTimeEntry(std::string subscribeKey, std::string clientName, std::string clientObjectKey,
                    float durationSeconds, Callback<const std::string&, int> onComplete, bool isRepeating);

  // A disabled countdown never calls back.
  bool isDisabled() const { return isEntryDisabled; }
  void disable() { isEntryDisabled = true; }
  // Returns a negative number once the time is over. Ignores the time scale for developers; see
  // MyTimeManager::GetCheatTimeScale.
  float GetSecondsToFinish() const;

  std::string subscribeKey;
  std::string clientName;
  std::string clientObjectKey;
  float durationSeconds = 0;
  Callback<const std::string&, int> onComplete;
  bool isRepeating = false;
  // When the present period began, by the Timestamp clock.
  DateTime beginDate;
  bool isEntryDisabled = false;
};
