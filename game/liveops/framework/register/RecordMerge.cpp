#include "game/liveops/framework/register/RecordMerge.h"

#include <algorithm>
#include <optional>

#include "game/core/helpers/GameUtilities.h"
#include "game/shell/payouts/Payouts.h"

namespace {

using Standing = LiveEvent::Standing;
using MergeRule = LiveEvent::Count::MergeRule;

// Returns the round, and the goal that the player is working on.
Standing GoalIn(const LiveEvent& event, const EventEntries& record) {
  Standing goal = event.standing(record);
  if (event.gathered) goal.progress.push_back(event.gathered(record));
  for (const LiveEvent::Count& count : event.counts) {
    if (count.mergeRule == MergeRule::Goal) goal.progress.push_back(record.Number(count.key));
  }
  return goal;
}

// True if both devices have begun the same run of an event that the player starts, before they heard of each other.
bool AreOneRun(const LiveEvent& event, DateTime a, DateTime b) {
  return a != b && (a - b).Abs() < TimeSpan::FromMinutes(event.minutesOfRun);
}

// False if the round is so old that no device remembers which of its prizes were claimed.
bool IsRemembered(DateTime round, DateTime present) {
  return round == DateTime::Min() || present <= round.AddDays(Payouts::DaysRemembered);
}

// Returns the counts that both devices had before they went on separately. Returns nullopt if these aren't known.
std::optional<EventEntries> CommonStart(const LiveEvent& event, const Standing& goal,
                                        const std::optional<EventEntries>& atLastSync) {
  if (!atLastSync) return std::nullopt;
  const Standing goalBefore = GoalIn(event, *atLastSync);
  if (goalBefore == goal) return atLastSync;
  // The last sync was in an earlier round or another team, so both devices have begun this round at 0.
  const bool isNewStart = goalBefore.round < goal.round || event.isOfTeam;
  return isNewStart ? std::optional(EventEntries()) : std::nullopt;
}

// Adds up what both devices have counted since `start`.
int SumOf(const LiveEvent::Count& count, const EventEntries& own, const EventEntries& theirs,
          const EventEntries& start) {
  const int ours = own.Number(count.key);
  const int their = theirs.Number(count.key);
  int common = start.Number(count.key);
  if (count.countedElsewhereKey) {
    for (const EventEntries* const side : {&own, &theirs})
      common += std::max(side->Number(count.countedElsewhereKey) - start.Number(count.countedElsewhereKey), 0);
    // When a player returns to a team, the device reads points that both devices knew already. They must not be
    // subtracted twice.
    common = std::min({common, ours, their});
  }
  return ours + their - common;
}

}  // namespace

RecordMerge::Outcome RecordMerge::Decide(const LiveEvent& event, const EventEntries& own, const EventEntries& theirs,
                                         const EventEntries* atLastSync) {
  using enum Outcome;
  const Standing ours = PlaceIn(event, own);
  const Standing their = PlaceIn(event, theirs);
  const std::optional<Standing> start = atLastSync ? std::optional(PlaceIn(event, *atLastSync)) : std::nullopt;

  if (their == start || IsToCome(their.round)) return KeepOwn;
  // The player has changed teams in this round, and the other device still counts for the team that was left.
  if (event.isOfTeam && their.round == ours.round && GoalIn(event, theirs) < GoalIn(event, own)) return KeepOwn;

  // This device's clock was ahead when its round began. Any other round replaces it.
  const bool isOwnToCome = IsToCome(ours.round);
  const bool haveBothChanged = ours != start && !isOwnToCome;
  // Earlier versions of the game always keep their own pause. It must not replace a pause here that ends earlier.
  const bool isOwnPhaseFurther = event.phase && event.phase(theirs) < event.phase(own);
  const bool mustJoin = haveBothChanged || isOwnPhaseFurther;
  if (mustJoin && !event.counts.empty() && event.standing(own) == event.standing(theirs)) return Join;
  if (!isOwnToCome && AreOneRun(event, ours.round, their.round)) return Join;
  if (theirs == own) return KeepOwn;
  // The player may have bought something for that round. Keep it until there is a present round to which it can move.
  if (isOwnToCome && event.bringBackBought && their.round == DateTime::Min()) return KeepOwn;
  if (!haveBothChanged) return TakeTheirs;

  // Both have changed, so the record of the device that is further holds. The other record may still owe the player
  // prizes, except in the same round of an event with goals: the device that is further has been paid for the earlier
  // goals. But for a team that the player has left, this device always pays what it owes.
  const bool mayOwe = event.counts.empty() || ours.round != their.round;
  if (their < ours) return mayOwe && IsRemembered(their.round, ours.round) ? KeepOwnAndPayTheirs : KeepOwn;
  return mayOwe || event.isOfTeam ? PayOwnAndTakeTheirs : TakeTheirs;
}

EventEntries RecordMerge::Join(const LiveEvent& event, EventEntries own, const EventEntries& theirs,
                               const EventEntries* atLastSync) {
  std::optional<EventEntries> before = atLastSync ? std::optional(*atLastSync) : std::nullopt;
  if (event.convertToGoalOf) {
    event.convertToGoalOf(own, theirs);
    if (before) event.convertToGoalOf(*before, theirs);
  }
  const Standing goal = GoalIn(event, own);
  const Standing theirGoal = GoalIn(event, theirs);
  const bool areOursFurther = PlaceIn(event, theirs) < PlaceIn(event, own);
  // If both have begun the same run, the earlier start holds, which is the smaller standing.
  EventEntries joined = areOursFurther != AreOneRun(event, goal.round, theirGoal.round) ? own : theirs;

  const std::optional<EventEntries> start = CommonStart(event, goal, before);
  for (const LiveEvent::Count& count : event.counts) {
    // Don't add up progress towards different goals: the earlier goal has been paid.
    if (count.mergeRule != MergeRule::Larger && theirGoal != goal) continue;
    const int number = count.mergeRule == MergeRule::Sum && start
                           ? SumOf(count, own, theirs, *start)
                           : std::max(own.Number(count.key), theirs.Number(count.key));
    if (number != 0) joined.numbers[count.key] = number;
    if (count.countedElsewhereKey) joined.numbers.erase(count.countedElsewhereKey);
  }
  for (const char* const key : event.boughtUntilKeys) {
    if (const std::string later = std::max(own.Text(key), theirs.Text(key)); !later.empty()) joined.texts[key] = later;
  }
  return joined;
}

LiveEvent::Standing RecordMerge::PlaceIn(const LiveEvent& event, const EventEntries& record) {
  Standing place = GoalIn(event, record);
  if (event.phase) place.progress.push_back(event.phase(record));
  for (const LiveEvent::Count& count : event.counts) {
    if (count.mergeRule != MergeRule::Goal) place.progress.push_back(record.Number(count.key));
  }
  for (const char* const key : event.boughtUntilKeys)
    place.progress.push_back(DateTime::Parse(record.Text(key)).value_or(DateTime::Min()).Ticks());
  return place;
}

bool RecordMerge::IsOnlyCounting(const LiveEvent& event) {
  return !event.counts.empty() && GoalIn(event, {}).progress.empty();
}

bool RecordMerge::IsToCome(DateTime round) { return round > GameUtilities::Now().AddDays(1); }
