/*
 * Converts a series of quests between its running and its saved form, with dates passing through
 * SavedDate.
 */
#include "game/core/records/ActiveSerialQuestData.h"

#include "game/core/records/KovrinQuestsData.h"
#include "game/core/time/SavedDate.h"

ActiveSerialQuestData ActiveSerialQuestData::FromRecord(const KovrinSerialQuestItemData& record) {
  // Each number but 0 counts as true, so a saved 2 is written back as 1.
  return {record.Id, record.IsActivated != 0, SavedDate::Read(record.ActivationTime), record.IsExpired != 0,
          SavedDate::Read(record.ExpirationTime)};
}

KovrinSerialQuestItemData ActiveSerialQuestData::ToRecord() const {
  return {Id, IsActivated ? 1 : 0, SavedDate::Write(ActivationTime), IsExpired ? 1 : 0,
          SavedDate::Write(ExpirationTime)};
}
