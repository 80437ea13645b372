#include "game/liveops/framework/register/Rounds.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/StoredRecord.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

REGISTER(Rounds);

namespace {

using Round = Purse::Round;

// Behind the event's name: since when the clock has been behind the stored round.
constexpr char kClockBehindSince[] = "_ClockBehindSince";

struct RoundAside {
  static void Describe(Description<RoundAside>& type) {
    type.Field("start", &RoundAside::start).Field("end", &RoundAside::end).Field("entries", &RoundAside::entries);
  }

  DateTime start;
  DateTime end;
  EventEntries entries;
};

std::string KeyOfAside(AllEvents event) { return Concat(EnumName(event), "_ClosedRound"); }

std::optional<RoundAside> Aside(AllEvents event, DateTime start) {
  std::optional<RoundAside> aside = StoredRecord::Load<RoundAside>(KeyOfAside(event));
  if (aside && aside->start != start) aside.reset();
  return aside;
}

void PutEntriesAside(const LiveEvent& event, const Round& round) {
  StoredRecord::Save(KeyOfAside(event.id), RoundAside{round.from, round.until, EventEntries::Of(event)});
}

std::optional<DateTime> StoredStart(const LiveEvent& event) {
  return event.calendar.StartIn(SPrefs::GetString(event.calendar.start));
}

Round Present(const LiveEvent& event) {
  if (event.calendar.now) return event.calendar.now();
  return CheckEventActivateDeActivate::GetPeriod(event.schedule, GameUtilities::Now());
}

void StoreNew(const LiveEvent& event, DateTime start) {
  if (event.calendar.begin) event.calendar.begin();
  for (const LiveEvent::Count& count : event.counts) SPrefs::SetInt(count.key, 0);
  if (!event.calendar.read) SPrefs::SetString(event.calendar.start, start.ToText("yyyy-MM-dd"));
}

// What a player has closed has no start. Whatever has been stored since is of a time that is still to come.
void GoOnWithThoseNotOver() {
  if (TimeCheck::IsTimeMismatchFound()) return;
  for (const LiveEvent& event : LiveEvents::All()) {
    const std::optional<RoundAside> aside = Aside(event.id, DateTime());
    if (!aside || GameUtilities::Now() >= aside->end) continue;
    aside->entries.StoreAs(event);
    Rounds::Forget(event.id);
    BridgeSignals::OnClaimChanged.Raise(event.id);
  }
}

}  // namespace

bool Rounds::Follow(AllEvents event) {
  const bool isOver = IsOver(event);
  if (isOver) Begin(event);
  return isOver;
}

bool Rounds::IsOver(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const std::optional<DateTime> start = StoredStart(event);
  const Round present = Present(event);
  // Between its days an event stays in the last ones.
  return present.from <= GameUtilities::Now() && (!start || IsOver(id, *start, present));
}

bool Rounds::IsOver(AllEvents event, DateTime stored, const Round& present) {
  const std::string behindKey = Concat(EnumName(event), kClockBehindSince);
  if (present.from >= stored) SPrefs::DeleteKey(behindKey);
  if (present.from == stored || TimeCheck::IsTimeMismatchFound()) return false;
  if (present.from > stored || Aside(event, present.from)) return true;
  // Either the clock is wrong now, or it was when the round was stored. In the latter case time goes on from here.
  const std::optional<DateTime> since = DateTime::Parse(SPrefs::GetString(behindKey));
  if (since && *since <= present.from) return present.from >= *since + (present.until - present.from);
  SPrefs::SetString(behindKey, present.from.ToText());
  return false;
}

void Rounds::Begin(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const DateTime start = Present(event).from;
  const std::optional<RoundAside> aside = Aside(id, start);
  EventReset::BeginAnew(id, [&] {
    if (StoredStart(event)) PutEntriesAside(event, Stored(id));
    aside ? aside->entries.StoreAs(event) : StoreNew(event, start);
  });
}

Round Rounds::Stored(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const Round present = Present(event);
  const DateTime start = StoredStart(event).value_or(present.from);
  return {start, start + (present.until - present.from)};
}

bool Rounds::IsPaid(AllEvents event, std::string_view gift) { return Purse::IsPaid(gift, Stored(event)); }

void Rounds::Claim(AllEvents event, std::string_view gift, const Purse::Items& items) {
  Purse::Claim(gift, Stored(event), items);
}

void Rounds::Close(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const DateTime start = DateTime::FromTicks(event.standing(EventEntries::Of(event)).front());
  if (start > DateTime()) PutAside(id, CheckEventActivateDeActivate::GetPeriod(event.schedule, start).until);
  for (const char* const key : event.keys) SPrefs::DeleteKey(key);
}

void Rounds::PutAside(AllEvents event, DateTime end) {
  if (GameUtilities::Now() >= end) PutEntriesAside(*LiveEvents::Find(event), {DateTime(), end});
}

void Rounds::Forget(AllEvents event) { SPrefs::DeleteKey(KeyOfAside(event)); }

// The timers of the main scene listen after this, and look at the event then.
void Rounds::OnStart() {
  GoOnWithThoseNotOver();
  BridgeSignals::OnDayChecked.Add(this, &GoOnWithThoseNotOver);
}
