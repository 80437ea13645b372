/*
 * Works out from the stored record and the current time which span the quest is in, and starts a
 * cycle when nothing stands in its way. A span is a stored start in ticks plus a length in
 * minutes. IsEventUnlockedAndActive combines the spans, and the start check relies on that answer.
 */
#include "game/liveops/lava/FrozenQuestEventTimeHandler.h"

#include "engine/objects/Description.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/lava/FrozenQuestEvent.h"

REGISTER(FrozenQuestEventTimeHandler);

namespace {

// Zero ticks mean that the moment has not been recorded, so the span counts as closed. The end is
// exclusive: a 30-minute break that began at 12:00 is over at exactly 12:30.
bool IsWithinMinutesOf(int64_t ticks, int minutes) {
  return ticks != 0 && GameUtilities::Now() < DateTime::FromTicks(ticks).AddMinutes(minutes);
}

bool IsLavaScheduled() { return CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::FrozenQuestEvent); }

}  // namespace

void FrozenQuestEventTimeHandler::Describe(Description<FrozenQuestEventTimeHandler>& type) {
  using Self = FrozenQuestEventTimeHandler;
  type.Field("isRequiredLogiIn", &Self::isRequiredLogiIn)
      .Field("eventTotalRunTimeInMinutes", &Self::eventTotalRunTimeInMinutes)
      .Field("eventBreakInMinutes", &Self::eventBreakInMinutes)
      .Field("frozenQuestEvent", &Self::frozenQuestEvent);
}

bool FrozenQuestEventTimeHandler::IsEventUnlocked() const {
  return CheckEventActivateDeActivate::IsEventUnlocked(DBKeys::FrozenQuestEvent);
}

bool FrozenQuestEventTimeHandler::IsInActiveTimer() const {
  const auto& record = FrozenQuestEvent::frozenQuestPlayerPrefs;
  return record && record->eventFinishTime == 0 &&
         IsWithinMinutesOf(record->frozenQuestStartTime, eventTotalRunTimeInMinutes) && IsLavaScheduled();
}

// Unlike the cycle, the run does not ask for the schedule. A run of 1440 minutes that begins at
// 23:00 therefore lasts until 23:00 the next day, even if the schedule closes in between.
bool FrozenQuestEventTimeHandler::IsInRunTimer() const {
  const auto& record = FrozenQuestEvent::frozenQuestPlayerPrefs;
  return record && record->eventFinishTime == 0 &&
         IsWithinMinutesOf(record->frozenQuestEventMatchStartTime, eventTotalRunTimeInMinutes);
}

// Needs a finish time, while the other two spans need it to be zero, so the break cannot overlap
// them.
bool FrozenQuestEventTimeHandler::IsInHaltTimer() const {
  const auto& record = FrozenQuestEvent::frozenQuestPlayerPrefs;
  return record && IsWithinMinutesOf(record->eventFinishTime, eventBreakInMinutes);
}

bool FrozenQuestEventTimeHandler::IsEventUnlockedAndActive() const {
  return (IsInRunTimer() || IsInActiveTimer()) && !IsInHaltTimer() && IsEventUnlocked();
}

DateTime FrozenQuestEventTimeHandler::GetEventStartDateTime() const {
  return DateTime::FromTicks(FrozenQuestEvent::Record().frozenQuestStartTime, DateTime::Kind::Utc).ToLocal();
}

void FrozenQuestEventTimeHandler::SaveStartAndEndTime() {
  if (FrozenQuestEvent::Record().frozenQuestStartTime == 0) return;
  frozenQuestEvent->eventStartDateTime = GetEventStartDateTime();
  frozenQuestEvent->eventEndDateTime = GetEventEndDateTime();
}

// Begins a new cycle only on a scheduled day. On any other day, the new cycle would be closed at once and reported as
// complete.
void FrozenQuestEventTimeHandler::OnCheckForFrozenQuestEventInitialize() {
  // The division drops part minutes: 299 seconds count as 4 minutes, so a minimum of 5 is reached
  // at 300.
  if (int(Clock::SinceStart()) / 60 < frozenQuestEvent->frozenQuestData.minimumPlayTimeRequiredInMinutes) return;
  if (IsEventUnlockedAndActive() || IsInHaltTimer() || !IsLavaScheduled()) return;
  frozenQuestEvent->OnFirstInitialize();
}
