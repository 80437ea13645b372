#include "game/liveops/framework/register/Rounds.h"

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/ClockBehind.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/RoundBook.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

namespace {

using Round = Payouts::Round;

// The last part of a store key, after the event's name. The entry says since when the clock has been behind the stored
// round.
constexpr char kClockBehindSince[] = "_ClockBehindSince";

std::optional<DateTime> StoredStart(const LiveEvent& event) {
  return event.calendar.StartIn(SPrefs::GetString(event.calendar.start));
}

Round Present(const LiveEvent& event) {
  if (event.calendar.now) return event.calendar.now();
  return CheckEventActivateDeActivate::GetRound(event.schedule, GameUtilities::Now());
}

// True if a contest is running that the player hasn't joined, for example because there was no network. Points that the
// player wins nevertheless count for this contest.
bool IsWonWithoutJoining(const LiveEvent& event) {
  return !SPrefs::HasKey(event.group.key) && CheckEventActivateDeActivate::IsEventActive(event.schedule);
}

void StoreNew(const LiveEvent& event, DateTime start) {
  for (const LiveEvent::Count& count : event.counts) SPrefs::SetInt(count.key, 0);
  if (event.calendar.begin) event.calendar.begin();
  if (!event.calendar.read) SPrefs::SetString(event.calendar.start, start.ToText("yyyy-MM-dd"));
}

}  // namespace

bool Rounds::BeginIfOver(AllEvents event) {
  const bool isOver = IsOver(event);
  if (isOver) Begin(event);
  return isOver;
}

bool Rounds::IsOver(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const std::optional<DateTime> start = StoredStart(event);
  const Round present = Present(event);
  // Between two rounds of its schedule, an event stays in the last one.
  return present.from <= GameUtilities::Now() && (!start || IsOver(id, *start, present));
}

bool Rounds::IsOver(AllEvents event, DateTime stored, const Round& present) {
  const std::string behindKey = Concat(EnumName(event), kClockBehindSince);
  if (present.from >= stored) SPrefs::DeleteKey(behindKey);
  if (present.from == stored || TimeCheck::IsTimeMismatchFound()) return false;
  if (present.from > stored) return true;
  // Either the clock is wrong now, or it was wrong when the round was stored. In the second case the stored round would
  // block the event for too long, so it ends after its usual length from now.
  const std::optional<DateTime> since = DateTime::Parse(SPrefs::GetString(behindKey));
  if (since && *since <= present.from) return present.from >= *since + (present.until - present.from);
  SPrefs::SetString(behindKey, present.from.ToText());
  return false;
}

void Rounds::Begin(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  EventReset::PayAndRestart(id, [&] {
    const DateTime start = Present(event).from;
    if (RoundBook::ResumeInterrupted(event, start)) return;
    BeginWith(id, [&] { StoreNew(event, Present(event).from); });
  });
}

void Rounds::BeginWith(AllEvents id, const std::function<void()>& begin) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const bool isFirst = RoundBook::StartOfStored(event) == DateTime::Min();
  RoundBook::KeepStored(event);
  // If the clock is behind, start the first round at the server's last known time. Otherwise the round would be over as
  // soon as the clock is right, and everything bought in it would be lost.
  isFirst ? ClockBehind::AtKnownTime(begin) : begin();
  RoundBook::BringBackBought(event);
}

void Rounds::KeepStored(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  if (RoundBook::StartOfStored(event) != DateTime::Min()) RoundBook::KeepStored(event);
}

bool Rounds::ReplaceByInterrupted(const LiveEvent& event, bool isWonInIt) {
  const char* const points = event.group.points;
  const int won = points && isWonInIt ? SPrefs::GetInt(points) : 0;
  // RoundBook also has the state before the event's first round, with the start DateTime::Min(). Go back to it only if
  // the clock is surely not behind. For contests, skip all earlier rounds: they were lost, or their prizes are paid.
  const bool canBeNone = ClockBehind::IsBehind(GameUtilities::Now()) == false;
  const DateTime first = event.group.key ? Present(event).from : DateTime::Min().AddTicks(canBeNone ? 0 : 1);
  if (!RoundBook::ResumeInterrupted(event, first)) return false;
  if (won > 0) SPrefs::SetInt(points, SPrefs::GetInt(points) + won);
  return true;
}

void Rounds::ResumeAll() {
  for (const LiveEvent& event : LiveEvents::All()) Resume(event.id);
}

void Rounds::Resume(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const DateTime now = GameUtilities::Now();
  const DateTime stored = RoundBook::StartOfStored(event);
  const bool isNone = event.group.key ? !SPrefs::HasKey(event.group.key) : stored == DateTime::Min();
  if ((stored > now || isNone) && ReplaceByInterrupted(event, event.group.key && IsWonWithoutJoining(event))) {
    BridgeSignals::OnClaimChanged.Raise(event.id);
  } else if (TimeCheck::Instance->IsServerTimeFetchSuccess()) {
    RoundBook::PayEarlier(event, event.group.key ? Present(event).from : std::min(stored, now));
  }
}

Round Rounds::Stored(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const Round present = Present(event);
  const DateTime start = StoredStart(event).value_or(present.from);
  return {start, start + (present.until - present.from)};
}

bool Rounds::IsPaid(AllEvents event, std::string_view gift) { return Payouts::IsPaid(gift, Stored(event)); }

void Rounds::NoteClaimed(AllEvents event, std::string_view gift, const Payouts::Items& items) {
  Payouts::NoteClaimed(gift, Stored(event), items);
}

void Rounds::EndContest(AllEvents event) {
  KeepStored(event);
  for (const char* const key : LiveEvents::Find(event)->keys) SPrefs::DeleteKey(key);
}
