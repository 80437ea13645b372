#include "game/liveops/framework/register/RoundBook.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/PlausibleTime.h"
#include "game/liveops/framework/clock/ClockBehind.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/Rounds.h"

namespace {

struct LeftRound : EventEntries {
  static void Describe(Description<LeftRound>& type) { type.Base<EventEntries>().Field("left", &LeftRound::left); }

  // When the game left this round, by its clock at that time. For a round that is known to have ended, this is the
  // round's start. Empty if an earlier version of the game stored the round, which then counts as interrupted.
  DateTime left;
};
using LeftRounds = std::vector<LeftRound>;

// The maximum number of rounds that are kept: seven daily ones, and four that a wrong clock has interrupted.
constexpr size_t kMaxRounds = 11;

std::string KeyOf(const LiveEvent& event) { return Concat(EnumName(event.id), "_LeftRounds"); }
// The key for ended rounds in the event's record, which the player's devices share. Earlier versions of the game also
// used it in the local store.
std::string SharedKeyOf(const LiveEvent& event) { return Concat(EnumName(event.id), "_EndedRounds"); }

auto StartIn(const LiveEvent& event) {
  return [&event](const EventEntries& round) {
    if (!event.calendar.start) return event.standing ? event.standing(round).round : DateTime::Min();
    return event.calendar.StartIn(round.Text(event.calendar.start)).value_or(DateTime::Min());
  };
}

// Returns a function that tells whether a round has ended. It has if the game left it after its start, at a time that
// isn't in the future. Any other round was interrupted by a wrong clock, and goes on when its time comes.
auto IsOver(const LiveEvent& event) {
  const DateTime now = GameUtilities::Now();
  const DateTime latest = ClockBehind::IsBehind(now) == true ? DateTime::Max() : now;
  return
      [&event, latest](const LeftRound& round) { return StartIn(event)(round) <= round.left && round.left <= latest; };
}

// Returns a function that tells whether a round is so old that no device remembers what was paid in it.
auto IsForgotten(const LiveEvent& event) {
  const Payouts::Round stored = Rounds::Stored(event.id);
  const DateTime now = PlausibleTime::IsConfirmed() ? GameUtilities::Now() : DateTime::Min();
  const DateTime first = now.AddDays(-Payouts::DaysRemembered) - (stored.until - stored.from);
  return [&event, first](const LeftRound& round) { return StartIn(event)(round) < first; };
}

LeftRounds Read(const LiveEvent& event) {
  LeftRounds rounds = Json::Read<LeftRounds>(SPrefs::GetString(KeyOf(event))).value_or(LeftRounds());
  for (LeftRound& over : Json::Read<LeftRounds>(SPrefs::GetString(SharedKeyOf(event))).value_or(LeftRounds())) {
    over.left = StartIn(event)(over);
    if (std::ranges::count(rounds, over.left, StartIn(event)) == 0) rounds.push_back(std::move(over));
  }
  std::ranges::sort(rounds, {}, StartIn(event));
  return rounds;
}

void Write(const LiveEvent& event, LeftRounds rounds) {
  if (RoundBook::AreShared(event)) std::erase_if(rounds, IsForgotten(event));
  std::ranges::sort(rounds, {}, StartIn(event));
  if (rounds.size() > kMaxRounds) rounds.erase(rounds.begin(), rounds.end() - kMaxRounds);
  RoundBook::Forget(event);
  if (!rounds.empty()) SPrefs::SetString(KeyOf(event), Json::Write(rounds));
}

void Add(const LiveEvent& event, const EventEntries& round, DateTime left) {
  LeftRounds rounds = Read(event);
  std::erase_if(rounds, [&](const EventEntries& each) { return StartIn(event)(each) == StartIn(event)(round); });
  rounds.push_back({round, left});
  Write(event, std::move(rounds));
}

// Whether the stored round must be kept when `next` replaces it. A race needn't be: it compares levels, which count for
// the next race anyway. An earlier contest needn't be either, because its points move to `next`.
bool IsToBeKept(const LiveEvent& event, const EventEntries& next) {
  return !event.group.key || (event.group.points && RoundBook::StartOfStored(event) > StartIn(event)(next));
}

void PayWon(const LiveEvent& event, const EventEntries& contest) {
  const EventEntries present = EventEntries::Of(event);
  contest.StoreAs(event);
  EventReset::PayAndRestart(event.id, [&] { present.StoreAs(event); });
}

}  // namespace

DateTime RoundBook::StartOfStored(const LiveEvent& event) { return StartIn(event)(EventEntries::Of(event)); }

void RoundBook::KeepStored(const LiveEvent& event) {
  const EventEntries stored = EventEntries::Of(event);
  if (!PlausibleTime::IsConfirmed()) return Add(event, stored, GameUtilities::Now());
  if (AreShared(event)) KeepEnded(event, stored);
}

void RoundBook::KeepEnded(const LiveEvent& event, const EventEntries& round) {
  Add(event, round, StartIn(event)(round));
}

bool RoundBook::ResumeInterrupted(const LiveEvent& event, DateTime first) {
  LeftRounds rounds = Read(event);
  const DateTime now = GameUtilities::Now();
  const auto found = std::find_if(rounds.rbegin(), rounds.rend(), [&, isOver = IsOver(event)](const LeftRound& round) {
    const DateTime start = StartIn(event)(round);
    return first <= start && start <= now && !isOver(round);
  });
  const bool countsLevels = event.group.CountsLevels();
  if (found == rounds.rend() || (countsLevels && event.hasClaim())) return false;
  const EventEntries next = *found;
  rounds.erase(std::next(found).base());
  Write(event, std::move(rounds));
  if (IsToBeKept(event, next)) Add(event, EventEntries::Of(event), now);
  countsLevels ? next.Store() : next.StoreAs(event);
  if (StartOfStored(event) != DateTime::Min()) BringBackBought(event);
  return true;
}

void RoundBook::BringBackBought(const LiveEvent& event) {
  if (!event.bringBackBought) return;
  Change(event, [&event, stored = StartOfStored(event)](EventEntries& round) {
    if (StartIn(event)(round) > stored) event.bringBackBought(round);
  });
}

void RoundBook::Change(const LiveEvent& event, const std::function<void(EventEntries&)>& change) {
  LeftRounds rounds = Read(event);
  std::ranges::for_each(rounds, change);
  Write(event, std::move(rounds));
}

void RoundBook::PayEarlier(const LiveEvent& event, DateTime first) {
  if (AreShared(event)) return;
  const LeftRounds rounds = Read(event);
  const auto later = std::ranges::lower_bound(rounds, first, {}, StartIn(event));
  if (later == rounds.begin()) return;
  Write(event, {later, rounds.end()});
  if (!event.group.points) return;
  for (auto contest = rounds.begin(); contest != later; ++contest) PayWon(event, *contest);
}

void RoundBook::Forget(const LiveEvent& event) {
  for (const std::string& key : {KeyOf(event), SharedKeyOf(event)}) SPrefs::DeleteKey(key);
}

// An event that reads its own start, but has no `now`, begins its rounds when the player wants. They do not end with
// the calendar, so there is nothing to share.
bool RoundBook::AreShared(const LiveEvent& event) {
  const bool hasSchedule = event.schedule && event.calendar.start && !event.calendar.read;
  return (event.calendar.now || hasSchedule) && !event.counts.empty();
}

RoundBook::List RoundBook::SharedEndedRounds(const LiveEvent& event) {
  if (!AreShared(event)) return {};
  LeftRounds rounds = Read(event);
  std::erase_if(rounds, IsForgotten(event));
  const DateTime present = StartOfStored(event);
  std::erase_if(rounds, [&](const EventEntries& round) {
    return StartIn(event)(round) == DateTime::Min() || StartIn(event)(round) >= present;
  });
  return {rounds.begin(), rounds.end()};
}

EventEntries RoundBook::EndedRoundAt(const LiveEvent& event, DateTime moment) {
  const Payouts::Round stored = Rounds::Stored(event.id);
  for (const EventEntries& round : SharedEndedRounds(event)) {
    const DateTime start = StartIn(event)(round);
    if (start <= moment && moment < start + (stored.until - stored.from)) return round;
  }
  return {};
}

void RoundBook::AddTo(const LiveEvent& event, EventEntries& record) {
  if (const List rounds = SharedEndedRounds(event); !rounds.empty())
    record.texts[SharedKeyOf(event)] = Json::Write(rounds);
}

RoundBook::List RoundBook::EndedRoundsIn(const LiveEvent& event, const EventEntries& record) {
  List rounds = Json::Read<List>(record.Text(SharedKeyOf(event))).value_or(List());
  for (EventEntries& round : rounds) round.KeepThoseOf(event);
  return rounds;
}
