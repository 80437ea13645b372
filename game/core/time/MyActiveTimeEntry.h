#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"

// A countdown that runs.
struct MyActiveTimeEntry {
  MyActiveTimeEntry() = default;
  // A countdown that begins now.
  MyActiveTimeEntry(std::string subscribeKey, std::string clientName, std::string clientObjectKey,
                    float durationSeconds, Callback<const std::string&, int> onComplete, bool isRepeating);

  // A disabled entry never calls back.
  bool isDisabled() const { return isEntryDisabled; }
  void disable() { isEntryDisabled = true; }
  // Negative once the time has passed. The developers' time scale does not count here.
  float GetSecondsToFinish() const;

  std::string subscribeKey;
  std::string clientName;
  std::string clientObjectKey;
  float durationSeconds = 0;
  Callback<const std::string&, int> onComplete;
  bool isRepeating = false;
  // Of the current period, on the Timestamp clock.
  DateTime beginDate;
  bool isEntryDisabled = false;
};
