#pragma once

#include "engine/time/DateTime.h"

struct KovrinSerialQuestItemData;

// A serial quest while the game runs.
struct ActiveSerialQuestData {
  // A date that cannot be read becomes the present.
  static ActiveSerialQuestData FromRecord(const KovrinSerialQuestItemData& record);
  KovrinSerialQuestItemData ToRecord() const;

  int Id = 0;
  bool IsActivated = false;
  DateTime ActivationTime;
  bool IsExpired = false;
  DateTime ExpirationTime;
};
