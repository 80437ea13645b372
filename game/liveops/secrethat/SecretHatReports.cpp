/*
 * Sends the reports of a run and keeps a stored count of the paid runs of the day. BeginRun must
 * come first: SendEntries uses its free or paid mark, and the count, to name the reports.
 */
#include "game/liveops/secrethat/SecretHatReports.h"

#include <utility>

#include "engine/objects/Strings.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/common/EventReport.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"

using ByteBrewEventsHeader::PickPlate;

void SecretHatReports::StartEvent() {
  if (EventReport::Guard{EventStartKey, EventReport::Guard::Day}.MarkSentIfDue()) EventReport::Start(PickPlate);
}

void SecretHatReports::EventComplete() { EventReport::Complete(PickPlate); }

int SecretHatReports::GetReStartCounter() {
  const bool isNewDay = EventReport::Guard{PickPlateRestartKey, EventReport::Guard::Day}.MarkSentIfDue();
  if (isNewDay) SPrefs::SetInt(PickPlateRestartCounter, 0);
  return SPrefs::GetInt(PickPlateRestartCounter);
}

void SecretHatReports::BeginRun(bool isFree) {
  IsFreeTurn = isFree;
  Entries.clear();
  const int paidRuns = GetReStartCounter() + 1;
  // A free run sets the count back to 0. A third paid run after it stores 3 and is reported as
  // Target_RS_3.
  SPrefs::SetInt(PickPlateRestartCounter, isFree ? 0 : paidRuns);
  if (!isFree) EventReport::Target(PickPlate, Concat("Target_RS_", paidRuns), {});
}

void SecretHatReports::SendEntries() {
  for (const PickPlateEntry& entry : std::exchange(Entries, {})) {
    // Plate 1 gives Target_RS_3_1 in that run and Target_1 in a free one.
    const std::string run = IsFreeTurn ? "" : Concat("RS_", GetReStartCounter(), "_");
    EventReport::Target(PickPlate, Concat("Target_", run, entry.Counter), {entry.reward});
  }
}
