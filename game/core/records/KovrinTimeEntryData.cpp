/*
 * Describes a countdown and the record of all countdowns, and converts these to JSON texts and
 * back under unchanged keys.
 */
#include "game/core/records/KovrinTimeEntryData.h"

#include "game/core/records/JsonItems.h"

void KovrinTimeEntryInfoData::Describe(Description<KovrinTimeEntryInfoData>& type) {
  type.Field("cn", &KovrinTimeEntryInfoData::ClientName)
      .Field("clk", &KovrinTimeEntryInfoData::ClientObjectKey)
      .Field("ds", &KovrinTimeEntryInfoData::DurationSeconds)
      .Field("is", &KovrinTimeEntryInfoData::IsRepeating)
      .Field("bd", &KovrinTimeEntryInfoData::BeginDate);
}

// `TimeEntryList` isn't described, so a changed countdown reaches the stored form through
// serialize() alone.
void KovrinTimeEntryData::Describe(Description<KovrinTimeEntryData>& type) {
  type.Field("ted", &KovrinTimeEntryData::TimeEntryListWithString).Field("ie", &KovrinTimeEntryData::IsEmpty);
}

void KovrinTimeEntryData::serialize() { JsonItems::Write(TimeEntryList, TimeEntryListWithString); }
// Empties the list first, so an unreadable countdown is simply absent afterwards.
bool KovrinTimeEntryData::parse() { return JsonItems::Read(TimeEntryListWithString, TimeEntryList); }
