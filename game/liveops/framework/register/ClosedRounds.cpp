#include "game/liveops/framework/register/ClosedRounds.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/StoredRecord.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"

REGISTER(ClosedRounds);

namespace {

struct ClosedRound {
  static void Describe(Description<ClosedRound>& type) {
    type.Field("end", &ClosedRound::end).Field("entries", &ClosedRound::entries);
  }

  DateTime end;
  EventEntries entries;
};

std::string KeyOfClosed(AllEvents event) { return Concat(EnumName(event), "_ClosedRound"); }

void GoOnWith(const LiveEvent& event, const EventEntries& entries) {
  // Whatever has been stored since is of a time that is still to come.
  EventEntries::Of(event).DeleteFromStore();
  entries.Store();
  ClosedRounds::Forget(event.id);
  if (event.reread) event.reread();
  BridgeSignals::OnClaimChanged.Raise(event.id);
}

void GoOnWithThoseNotOver() {
  if (TimeCheck::IsTimeMismatchFound()) return;
  for (const LiveEvent& event : LiveEvents::All()) {
    const auto round = StoredRecord::Load<ClosedRound>(KeyOfClosed(event.id));
    if (round && GameUtilities::Now() < round->end) GoOnWith(event, round->entries);
  }
}

}  // namespace

void ClosedRounds::Keep(AllEvents event, DateTime end) {
  if (GameUtilities::Now() >= end)
    StoredRecord::Save(KeyOfClosed(event), ClosedRound{end, EventEntries::Of(*LiveEvents::Find(event))});
}

void ClosedRounds::Forget(AllEvents event) { SPrefs::DeleteKey(KeyOfClosed(event)); }

// The timers of the main scene listen after this, and look at the event then.
void ClosedRounds::OnStart() {
  GoOnWithThoseNotOver();
  BridgeSignals::OnDayChecked.Add(this, &GoOnWithThoseNotOver);
}
