#include "game/liveops/framework/register/JoinedContests.h"

#include "engine/json/Node.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/ports/ServerClockPort.h"

namespace {

constexpr char kGroupStart[] = "StartDate";

void MoveToRunning(const LiveEvent& event, Json::Node group, DateTime start) {
  group.Set(kGroupStart, start.Ticks());
  SPrefs::SetString(event.group.key, group.ToText());
}

void MoveContest(const LiveEvent& event, const ClockLeap& leap) {
  const Json::Node group = Json::Parse(SPrefs::GetString(event.group.key));
  const DateTime start = DateTime::FromTicks(group[kGroupStart].AsInteger().value_or(0));
  const DateTime followed = leap.Shift(start);
  // Ignore a small correction of the clock. The player's other devices know the contest by its start, so the start must
  // not change.
  if ((followed - start).Abs() <= ServerTimeCheckController::kMaxClockDifference) return;

  const bool wasBehind = followed > start;
  if (CheckEventActivateDeActivate::IsEventActive(event.schedule)) {
    // If the clock was ahead, the stored round is still to come, and keeps its points until then. If the clock was
    // behind, that round is long over, so its points move to the running one.
    if (!Rounds::ReplaceByInterrupted(event, wasBehind)) MoveToRunning(event, group, followed);
    // Without these two marks, the event's button would wait for its turn, or invite the player again.
    CheckEventActivateDeActivate::SetActivateFirstNextTime(event.schedule);
    CheckEventActivateDeActivate::SetIsOpenOnce(event.schedule);
  } else if (wasBehind && !(event.group.CountsLevels() && event.hasClaim())) {
    // No round is running, and the joined one is long over. The player would look like its winner. Delete the contest,
    // unless it is a level race that was really won.
    for (const char* const key : event.keys) SPrefs::DeleteKey(key);
  }
  if (!event.group.CountsLevels() && event.reload) event.reload();
  BridgeSignals::OnClaimChanged.Raise(event.id);
}

}  // namespace

void JoinedContests::MoveToRunningRound(const ClockLeap& leap) {
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.group.key && SPrefs::HasKey(event.group.key)) MoveContest(event, leap);
  }
}

void JoinedContests::FixFutureStarts() {
  const DateTime now = GameUtilities::Now();
  MoveToRunningRound({now, now, TimeSpan::Zero()});
}
