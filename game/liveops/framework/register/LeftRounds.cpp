#include "game/liveops/framework/register/LeftRounds.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/LiveEvents.h"

namespace {

using List = std::vector<EventEntries>;

// Who has played on through as many has left no present one behind.
constexpr size_t kMostLeftRounds = 4;

std::string LeftRoundsKey(const LiveEvent& event) { return Concat(EnumName(event.id), "_LeftRounds"); }

auto StartIn(const LiveEvent& event) {
  return [&event](const EventEntries& round) {
    if (!event.calendar.start) return DateTime::FromTicks(event.standing ? event.standing(round).front() : 0);
    return event.calendar.StartIn(round.Text(event.calendar.start)).value_or(DateTime::Min());
  };
}

List LeftRoundsOf(const LiveEvent& event) {
  return Json::Read<List>(SPrefs::GetString(LeftRoundsKey(event))).value_or(List());
}

void StoreLeftRounds(const LiveEvent& event, List rounds) {
  if (rounds.empty()) return LeftRounds::Forget(event);
  if (rounds.size() > kMostLeftRounds) rounds.erase(rounds.begin());
  SPrefs::SetString(LeftRoundsKey(event), Json::Write(rounds));
}

void AddStored(const LiveEvent& event, List& rounds) {
  const DateTime start = LeftRounds::StartOfStored(event);
  std::erase_if(rounds, [&](const EventEntries& round) { return StartIn(event)(round) == start; });
  rounds.push_back(EventEntries::Of(event));
  std::ranges::sort(rounds, {}, StartIn(event));
}

// What was won in a contest that is no more counts for the running one, as levels do wherever they were won.
bool IsToBeKept(const LiveEvent& event, const EventEntries& next) {
  const DateTime stored = LeftRounds::StartOfStored(event);
  if (!event.group.key) return stored != DateTime::Min();
  return event.group.points && stored > StartIn(event)(next);
}

void PayWon(const LiveEvent& event, const EventEntries& contest) {
  const EventEntries present = EventEntries::Of(event);
  contest.StoreAs(event);
  EventReset::BeginAnew(event.id, [&] { present.StoreAs(event); });
}

}  // namespace

DateTime LeftRounds::StartOfStored(const LiveEvent& event) { return StartIn(event)(EventEntries::Of(event)); }

void LeftRounds::Keep(const LiveEvent& event) {
  List rounds = LeftRoundsOf(event);
  AddStored(event, rounds);
  StoreLeftRounds(event, std::move(rounds));
}

bool LeftRounds::Return(const LiveEvent& event, DateTime first, DateTime last) {
  List rounds = LeftRoundsOf(event);
  const auto startIn = StartIn(event);
  const auto found = std::find_if(rounds.rbegin(), rounds.rend(), [&](const EventEntries& round) {
    return first <= startIn(round) && startIn(round) <= last;
  });
  const bool isOfLevels = event.group.IsOfLevels();
  if (found == rounds.rend() || (isOfLevels && event.hasClaim())) return false;
  const EventEntries next = *found;
  rounds.erase(std::next(found).base());
  if (IsToBeKept(event, next)) AddStored(event, rounds);
  isOfLevels ? next.Store() : next.StoreAs(event);
  StoreLeftRounds(event, std::move(rounds));
  if (StartOfStored(event) != DateTime::Min()) BringBackBought(event);
  return true;
}

void LeftRounds::BringBackBought(const LiveEvent& event) {
  if (!event.bringBackBought) return;
  Change(event, [&event, stored = StartOfStored(event)](EventEntries& round) {
    if (StartIn(event)(round) > stored) event.bringBackBought(round);
  });
}

void LeftRounds::Change(const LiveEvent& event, const std::function<void(EventEntries&)>& change) {
  List rounds = LeftRoundsOf(event);
  std::ranges::for_each(rounds, change);
  StoreLeftRounds(event, std::move(rounds));
}

void LeftRounds::ForgetEarlier(const LiveEvent& event) {
  const List rounds = LeftRoundsOf(event);
  const auto later = std::ranges::lower_bound(rounds, StartOfStored(event), {}, StartIn(event));
  if (later == rounds.begin()) return;
  StoreLeftRounds(event, {later, rounds.end()});
  if (!event.group.points) return;
  for (auto contest = rounds.begin(); contest != later; ++contest) PayWon(event, *contest);
}

void LeftRounds::Forget(const LiveEvent& event) { SPrefs::DeleteKey(LeftRoundsKey(event)); }
