#pragma once

#include "engine/time/DateTime.h"

struct KovrinSerialQuestItemData;

// A series of quests, as the running game uses it. KovrinSerialQuestItemData is its saved form.
struct ActiveSerialQuestData {
  // Uses the present time for a date that can't be read.
  static ActiveSerialQuestData FromRecord(const KovrinSerialQuestItemData& record);
  KovrinSerialQuestItemData ToRecord() const;

  int Id = 0;
  bool IsActivated = false;
  DateTime ActivationTime;
  bool IsExpired = false;
  DateTime ExpirationTime;
};
