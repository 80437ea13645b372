#include "game/liveops/framework/register/SharedEvents.h"

#include <algorithm>
#include <optional>

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/RoundBook.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/shell/payouts/Payouts.h"

namespace {

using Standing = LiveEvent::Standing;
using MergeRule = LiveEvent::Count::MergeRule;

const LiveEvent* FindShared(const std::string& name) {
  const auto found = std::ranges::find_if(
      LiveEvents::All(), [&](const LiveEvent& event) { return event.standing && EnumName(event.id) == name; });
  return found == LiveEvents::All().end() ? nullptr : &*found;
}

std::optional<EventEntries> Read(const LiveEvent& event, const std::string& record) {
  std::optional<EventEntries> entries = Json::Read<EventEntries>(record);
  if (entries) entries->KeepThoseOf(event);
  return entries;
}

// Returns the round, and the goal that the player is working on.
Standing GoalIn(const LiveEvent& event, const EventEntries& entries) {
  Standing goal = event.standing(entries);
  if (event.gathered) goal.progress.push_back(event.gathered(entries));
  for (const LiveEvent::Count& count : event.counts) {
    if (count.mergeRule == MergeRule::Goal) goal.progress.push_back(entries.Number(count.key));
  }
  return goal;
}

// Returns GoalIn, followed by the progress towards that goal and by what was bought.
Standing PlaceIn(const LiveEvent& event, const EventEntries& entries) {
  Standing place = GoalIn(event, entries);
  for (const LiveEvent::Count& count : event.counts) {
    if (count.mergeRule != MergeRule::Goal) place.progress.push_back(entries.Number(count.key));
  }
  for (const char* const key : event.boughtUntilKeys)
    place.progress.push_back(DateTime::Parse(entries.Text(key)).value_or(DateTime::Min()).Ticks());
  return place;
}

// True if the event has counts but no goals. Examples are the passes.
bool IsOnlyCounting(const LiveEvent& event) { return !event.counts.empty() && GoalIn(event, {}).progress.empty(); }

// True if the round is in the future. Only a clock that is ahead can have begun it. A day's difference is fine, because
// right clocks may disagree about midnight.
bool IsOfFuture(const Standing& place) { return place.round > GameUtilities::Now().AddDays(1); }

// Whether the event may still owe prizes for the standing `left`, which gives way to `kept`. Not if both are in one
// round of an event with goals: the device that is further has been paid for the earlier goals.
bool MayOwe(const LiveEvent& event, const Standing& left, const Standing& kept) {
  return event.counts.empty() || left.round != kept.round;
}

// False if the round is so old that no device remembers which of its prizes were claimed.
bool IsRemembered(const Standing& left, const Standing& kept) {
  return left.round == DateTime::Min() || kept.round <= left.round.AddDays(Payouts::DaysRemembered);
}

// Pays what the player has reached on the other device but not claimed there. Nobody may open that device again.
void PayWhatIsLeft(const LiveEvent& event, const EventEntries& theirs, const EventEntries& own) {
  theirs.StoreAs(event);
  EventReset::PayAndRestart(event.id, [&] { own.StoreAs(event); });
}

// True if both devices have begun the same run of an event that the player starts, before they heard of each other.
bool AreOneRun(const LiveEvent& event, const Standing& a, const Standing& b) {
  return a.round != b.round && (a.round - b.round).Abs() < TimeSpan::FromMinutes(event.minutesOfRun);
}

// Returns the part of a sum that both devices have counted: what they had when they last synced in this round, and what
// one of them has since read of the other's points.
int CommonIn(const LiveEvent::Count& count, const EventEntries& own, const EventEntries& theirs,
             const EventEntries& before) {
  int common = before.Number(count.key);
  if (!count.countedElsewhereKey) return common;
  for (const EventEntries* const side : {&own, &theirs})
    common += std::max(side->Number(count.countedElsewhereKey) - before.Number(count.countedElsewhereKey), 0);
  // When a player returns to a team, the device reads points that both devices knew already. They must not be
  // subtracted twice.
  return std::min({common, own.Number(count.key), theirs.Number(count.key)});
}

// Merges the records of two devices that have both played in the same round. `before` is the record at the last sync.
EventEntries MergeSameRound(const LiveEvent& event, EventEntries own, const EventEntries& theirs,
                            std::optional<EventEntries> before) {
  if (event.convertToGoalOf) {
    event.convertToGoalOf(own, theirs);
    if (before) event.convertToGoalOf(*before, theirs);
  }
  const Standing goal = GoalIn(event, own);
  const std::optional<Standing> goalBefore = before ? std::optional(GoalIn(event, *before)) : std::nullopt;
  // If the last sync was in an earlier round or another team, both devices have begun this round at 0.
  const bool haveMetBefore = goalBefore && (goalBefore->round < goal.round || (event.isOfTeam && goalBefore != goal));
  const bool areOursFurther = PlaceIn(event, theirs) < PlaceIn(event, own);
  // If both have begun the same run, the earlier start holds, which is the smaller standing.
  const bool isGreaterKept = !AreOneRun(event, goal, GoalIn(event, theirs));
  EventEntries joined = areOursFurther == isGreaterKept ? own : theirs;
  const EventEntries start = haveMetBefore || !before ? EventEntries() : *before;
  const bool haveOneGoal = GoalIn(event, theirs) == goal;
  for (const LiveEvent::Count& count : event.counts) {
    // Don't add up progress towards different goals: the earlier goal has been paid.
    if (count.mergeRule != MergeRule::Larger && !haveOneGoal) continue;
    const bool isSum = count.mergeRule == MergeRule::Sum && (haveMetBefore || goalBefore == goal);
    const int ours = own.Number(count.key);
    const int their = theirs.Number(count.key);
    const int number = isSum ? ours + their - CommonIn(count, own, theirs, start) : std::max(ours, their);
    if (number != 0) joined.numbers[count.key] = number;
    if (count.countedElsewhereKey) joined.numbers.erase(count.countedElsewhereKey);
  }
  for (const char* const key : event.boughtUntilKeys) {
    if (const std::string later = std::max(own.Text(key), theirs.Text(key)); !later.empty()) joined.texts[key] = later;
  }
  return joined;
}

// True if the player has changed teams in this round, and `theirs` is for the team that was left.
bool IsOfTeamLeft(const LiveEvent& event, const EventEntries& theirs, const EventEntries& own) {
  const Standing their = GoalIn(event, theirs);
  const Standing ours = GoalIn(event, own);
  return event.isOfTeam && their.round == ours.round && their < ours;
}

// Returns true if the stored record has changed.
bool MergeRecord(const LiveEvent& event, const EventEntries& theirs, const std::optional<EventEntries>& before) {
  const EventEntries own = EventEntries::Of(event);
  const Standing ours = PlaceIn(event, own);
  const Standing their = PlaceIn(event, theirs);
  const std::optional<Standing> start = before ? std::optional(PlaceIn(event, *before)) : std::nullopt;
  if (their == start || IsOfFuture(their) || IsOfTeamLeft(event, theirs, own)) return false;

  const bool haveBothChanged = ours != start && !IsOfFuture(ours);
  const bool areOfOneRound = haveBothChanged && !event.counts.empty() && event.standing(own) == event.standing(theirs);
  if (areOfOneRound || (AreOneRun(event, ours, their) && !IsOfFuture(ours))) {
    const EventEntries joined = MergeSameRound(event, own, theirs, before);
    if (joined != own) joined.StoreAs(event);
    return joined != own;
  }
  if (theirs == own) return false;
  // This device's purchases were made with a clock that was ahead. Keep them until there is a round to which they can
  // move.
  if (event.bringBackBought && IsOfFuture(ours) && their.round == DateTime::Min()) return false;
  if (haveBothChanged && their < ours) {
    if (MayOwe(event, their, ours) && IsRemembered(their, ours)) PayWhatIsLeft(event, theirs, own);
    return false;
  }
  // Takes the other device's record. This must come after the payment for the old round, which may write to the store.
  const auto take = [&] {
    const DateTime start = RoundBook::StartOfStored(event);
    const bool isEarlier = DateTime::Min() < start && start < their.round;
    if (isEarlier && RoundBook::AreShared(event)) RoundBook::KeepEnded(event, EventEntries::Of(event));
    theirs.StoreAs(event);
    if (EventEntries left = own; event.bringBackBought && IsOfFuture(ours)) event.bringBackBought(left);
  };
  const bool mayOwe = haveBothChanged && (event.isOfTeam || MayOwe(event, ours, their));
  mayOwe ? EventReset::PayAndRestart(event.id, take) : take();
  return true;
}

using RoundBook::List;

// Returns the event's record for the cloud save, from which the other devices read it.
std::string RecordOf(const LiveEvent& event) {
  EventEntries record = EventEntries::Of(event);
  RoundBook::AddTo(event, record);
  return Json::Write(record);
}

// Returns the ended rounds in a record, and the present one as the last.
List RoundsIn(const LiveEvent& event, const std::string& record) {
  std::optional<EventEntries> present = Json::Read<EventEntries>(record);
  if (!present) return {};
  List rounds = RoundBook::EndedRoundsIn(event, *present);
  present->KeepThoseOf(event);
  rounds.push_back(*std::move(present));
  return rounds;
}

DateTime StartOfRound(const LiveEvent& event, const EventEntries& round) { return event.standing(round).round; }

const EventEntries* FindRound(const LiveEvent& event, const List& rounds, DateTime start) {
  const auto found = std::ranges::find(rounds, start, [&](const auto& round) { return StartOfRound(event, round); });
  return found == rounds.end() ? nullptr : &*found;
}

// True if an ended round has changed here since the last sync. The other devices may then owe the player a prize for
// it.
bool HasUntoldRounds(const LiveEvent& event, const List& known) {
  return std::ranges::any_of(RoundBook::SharedEndedRounds(event), [&](const EventEntries& round) {
    const EventEntries* const told = FindRound(event, known, StartOfRound(event, round));
    return !told || PlaceIn(event, *told) != PlaceIn(event, round);
  });
}

// Returns the round that begins at `start`, as it was at the last sync. If that sync was in an earlier round, returns
// the earlier round. Returns nothing if `before`, the rounds of the last sync, has neither.
std::optional<EventEntries> RoundAtLastSync(const LiveEvent& event, const List& before, DateTime start) {
  if (const EventEntries* const same = FindRound(event, before, start)) return *same;
  const bool haveMetEarlier = !before.empty() && StartOfRound(event, before.back()) < start;
  return haveMetEarlier ? std::optional(before.back()) : std::nullopt;
}

// Merges an ended round that both devices have played. Pays the prizes that neither device could know of alone. The
// payment may make other code begin a new round, so `present` is read first and stored again in between.
void MergeEndedRound(const LiveEvent& event, const EventEntries& their, const List& before) {
  const DateTime start = StartOfRound(event, their);
  const List earlier = RoundBook::SharedEndedRounds(event);
  const EventEntries* const own = FindRound(event, earlier, start);
  const std::optional<EventEntries> met = RoundAtLastSync(event, before, start);
  if (!own || met == their) return;
  const EventEntries joined = MergeSameRound(event, *own, their, met);
  if (joined == *own) return;
  const EventEntries present = EventEntries::Of(event);
  joined.StoreAs(event);
  const auto begin = [&] {
    RoundBook::KeepEnded(event, EventEntries::Of(event));
    present.StoreAs(event);
  };
  // When a player without an account signs in, only bought things are kept. This payment comes from a purchase, so it
  // counts as bought.
  BoughtItems::RunDelivery([&] { EventReset::PayAndRestart(event.id, begin); });
}

// Merges the ended rounds of both devices. `own` are this device's rounds before the present round was merged.
void MergeEndedRounds(const LiveEvent& event, const List& own, const List& theirs, const List& before) {
  const bool wasOneRound = StartOfRound(event, own.back()) == StartOfRound(event, theirs.back());
  for (const EventEntries& their : theirs) {
    const EventEntries present = EventEntries::Of(event);
    const DateTime start = StartOfRound(event, their);
    const bool isJoined = wasOneRound && start == StartOfRound(event, own.back());
    const bool isEarlier = DateTime::Min() < start && start < StartOfRound(event, present);
    if (!isEarlier || isJoined || IsOfFuture(GoalIn(event, present))) continue;
    FindRound(event, own, start) ? MergeEndedRound(event, their, before) : RoundBook::KeepEnded(event, their);
  }
}

}  // namespace

std::map<std::string, std::string> SharedEvents::Records(bool areCounting) {
  std::map<std::string, std::string> records;
  for (const LiveEvent& event : LiveEvents::All()) {
    if (!event.standing || IsOnlyCounting(event) != areCounting) continue;
    records[EnumName(event.id)] = RecordOf(event);
  }
  return records;
}

bool SharedEvents::HasChanged(const std::string& name, const std::string& known) {
  const LiveEvent* const event = FindShared(name);
  if (!event || IsOnlyCounting(*event)) return false;
  const EventEntries own = EventEntries::Of(*event);
  const std::optional<EventEntries> before = Read(*event, known);
  if (!before) return !own.IsEmpty();
  return PlaceIn(*event, own) != PlaceIn(*event, *before) || HasUntoldRounds(*event, RoundsIn(*event, known));
}

bool SharedEvents::Merge(const std::string& name, const std::string& record, const std::string& known) {
  const LiveEvent* const event = FindShared(name);
  const std::optional<EventEntries> theirs = event ? Read(*event, record) : std::nullopt;
  const std::optional<EventEntries> before = theirs ? Read(*event, known) : std::nullopt;
  if (!theirs || (theirs->IsEmpty() && !before)) return false;
  const List own = RoundsIn(*event, RecordOf(*event));
  const bool hasChanged = MergeRecord(*event, *theirs, before);
  if (RoundBook::AreShared(*event)) MergeEndedRounds(*event, own, RoundsIn(*event, record), RoundsIn(*event, known));
  return hasChanged && !IsOnlyCounting(*event);
}

// Skips team events. A player without an account has no team, and can't have claimed their prizes.
void SharedEvents::NoteReached(const std::map<std::string, std::string>& records) {
  for (const LiveEvent& event : LiveEvents::All()) {
    const auto record = records.find(std::string(EnumName(event.id)));
    std::optional<EventEntries> theirs = record == records.end() ? std::nullopt : Read(event, record->second);
    if (event.isOfTeam || (event.standing && !theirs) || (!event.standing && !event.noteReached)) continue;
    const EventEntries own = EventEntries::Of(event);
    if (theirs) {
      for (const char* const key : event.boughtUntilKeys) theirs->texts.erase(key);
      theirs->StoreAs(event);
    }
    event.noteReached ? event.noteReached() : void(event.claimReached.call());
    own.StoreAs(event);
  }
}
