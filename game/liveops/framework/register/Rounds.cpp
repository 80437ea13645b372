#include "game/liveops/framework/register/Rounds.h"

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/SoundTime.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/ClockBehind.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/EndedRounds.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/LeftRounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

namespace {

using Round = Payouts::Round;

// Behind the event's name: since when the clock has been behind the stored round.
constexpr char kClockBehindSince[] = "_ClockBehindSince";

std::optional<DateTime> StoredStart(const LiveEvent& event) {
  return event.calendar.StartIn(SPrefs::GetString(event.calendar.start));
}

Round Present(const LiveEvent& event) {
  if (event.calendar.now) return event.calendar.now();
  return CheckEventActivateDeActivate::GetPeriod(event.schedule, GameUtilities::Now());
}

// A contest that has ended meanwhile was lost, or its prize was paid.
DateTime FirstToGoOn(const LiveEvent& event) {
  const bool isContest = !event.calendar.start && event.schedule;
  return isContest ? CheckEventActivateDeActivate::GetPeriod(event.schedule, GameUtilities::Now()).from
                   : DateTime::Min().AddTicks(1);
}

// What he has won meanwhile without joining, as he may not do without a network, is of the contest that runs.
bool ReturnToGoOn(const LiveEvent& event) {
  const char* const points = event.group.points;
  const bool isOfRunning =
      points && !SPrefs::HasKey(event.group.key) && CheckEventActivateDeActivate::IsEventActive(event.schedule);
  const int won = isOfRunning ? SPrefs::GetInt(points) : 0;
  if (!LeftRounds::Return(event, FirstToGoOn(event), GameUtilities::Now())) return false;
  if (won > 0) SPrefs::SetInt(points, SPrefs::GetInt(points) + won);
  return true;
}

// A clock that was behind has put off a contest that had ended, though its prize waited.
bool ReturnWon(const LiveEvent& event) {
  const bool canBeWon = event.group.key && !SPrefs::HasKey(event.group.key);
  if (!canBeWon || !TimeCheck::Instance->IsServerTimeFetchSuccess()) return false;
  const EventEntries present = EventEntries::Of(event);
  if (!LeftRounds::Return(event, DateTime::Min().AddTicks(1), GameUtilities::Now())) return false;
  const bool isWon = event.hasClaim();
  if (!isWon) present.StoreAs(event);
  return isWon;
}

// A clock that was ahead has begun the event's first round.
bool ReturnToNone(const LiveEvent& event) {
  return event.calendar.start && ClockBehind::IsBehind(GameUtilities::Now()) == false &&
         LeftRounds::Return(event, DateTime::Min(), DateTime::Min());
}

void StoreNew(const LiveEvent& event, DateTime start) {
  for (const LiveEvent::Count& count : event.counts) SPrefs::SetInt(count.key, 0);
  if (event.calendar.begin) event.calendar.begin();
  if (!event.calendar.read) SPrefs::SetString(event.calendar.start, start.ToText("yyyy-MM-dd"));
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
  if (present.from > stored) return true;
  // Either the clock is wrong now, or it was when the round was stored. In the latter case time goes on from here.
  const std::optional<DateTime> since = DateTime::Parse(SPrefs::GetString(behindKey));
  if (since && *since <= present.from) return present.from >= *since + (present.until - present.from);
  SPrefs::SetString(behindKey, present.from.ToText());
  return false;
}

void Rounds::Begin(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  EventReset::BeginAnew(id, [&] {
    const DateTime start = Present(event).from;
    EndedRounds::KeepStored(event, start);
    if (LeftRounds::Return(event, start, start)) return;
    BeginWith(id, [&] { StoreNew(event, Present(event).from); });
  });
}

void Rounds::BeginWith(AllEvents id, const std::function<void()>& begin) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const bool isFirst = LeftRounds::StartOfStored(event) == DateTime::Min();
  isFirst && !SoundTime::IsConfirmed() ? LeftRounds::Keep(event) : Leave(id);
  // It would be over as soon as the clock is right, with all that was bought in it.
  isFirst ? ClockBehind::AtKnownTime(begin) : begin();
  LeftRounds::BringBackBought(event);
}

// The clock may be ahead, or behind.
void Rounds::Leave(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const DateTime stored = LeftRounds::StartOfStored(event);
  const bool isPresent = stored == FirstToGoOn(event) && stored <= GameUtilities::Now();
  if (stored != DateTime::Min() && !isPresent && !SoundTime::IsConfirmed()) LeftRounds::Keep(event);
}

void Rounds::FollowClock() {
  for (const LiveEvent& event : LiveEvents::All()) Resume(event.id);
}

void Rounds::Resume(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const DateTime now = GameUtilities::Now();
  const DateTime stored = LeftRounds::StartOfStored(event);
  const bool isNone = event.group.key ? !SPrefs::HasKey(event.group.key) : stored == DateTime::Min();
  if (stored > now || isNone) {
    if (ReturnToGoOn(event) || ReturnWon(event) || (!isNone && ReturnToNone(event)))
      BridgeSignals::OnClaimChanged.Raise(event.id);
  } else if (TimeCheck::Instance->IsServerTimeFetchSuccess()) {
    LeftRounds::ForgetEarlier(event);
  }
}

Round Rounds::Stored(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const Round present = Present(event);
  const DateTime start = StoredStart(event).value_or(present.from);
  return {start, start + (present.until - present.from)};
}

bool Rounds::IsPaid(AllEvents event, std::string_view gift) { return Payouts::IsPaid(gift, Stored(event)); }

void Rounds::Claim(AllEvents event, std::string_view gift, const Payouts::Items& items) {
  Payouts::Claim(gift, Stored(event), items);
}

void Rounds::Close(AllEvents event) {
  Leave(event);
  for (const char* const key : LiveEvents::Find(event)->keys) SPrefs::DeleteKey(key);
}
