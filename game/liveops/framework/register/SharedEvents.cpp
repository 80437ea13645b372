#include "game/liveops/framework/register/SharedEvents.h"

#include <algorithm>
#include <optional>

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/LiveEvents.h"

namespace {

using Standing = LiveEvent::Standing;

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

std::optional<Standing> StandingIn(const LiveEvent& event, const std::string& record) {
  const std::optional<EventEntries> entries = Read(event, record);
  return entries ? std::optional(event.standing(*entries)) : std::nullopt;
}

// Only a clock that is ahead begins such a period. Two right ones may still disagree about midnight.
bool IsOfFuture(const Standing& standing) { return standing.front() > GameUtilities::Now().AddDays(1).Ticks(); }

// Both have gathered for the same goal.
std::optional<int> SumOf(const LiveEvent& event, const Standing& ours, const Standing& theirs, const Standing& before) {
  const auto isSameGoal = [&](const Standing& other) {
    return std::equal(ours.begin(), ours.end() - 1, other.begin(), other.end() - 1);
  };
  if (!event.counter || !isSameGoal(theirs) || !isSameGoal(before)) return std::nullopt;
  return int(ours.back() + theirs.back() - before.back());
}

void Hold(const LiveEvent& event, const EventEntries& entries) {
  EventEntries::Of(event).DeleteFromStore();
  entries.Store();
  if (event.reread) event.reread();
}

// Where one goal follows the other, whoever is further has been paid for those before.
bool MayOwe(const LiveEvent& event, const Standing& left, const Standing& kept) {
  return !event.counter || left.front() != kept.front();
}

// The other device may lie in a drawer, so its player is paid here what it has reached and not collected.
void PayWhatIsLeft(const LiveEvent& event, const EventEntries& theirs, const EventEntries& own) {
  Hold(event, theirs);
  EventReset::BeginAnew(event.id, [&] { Hold(event, own); });
}

// True when that has changed what is stored here.
bool JoinRecord(const LiveEvent& event, const EventEntries& theirs, const std::string& known) {
  const EventEntries own = EventEntries::Of(event);
  const std::optional<Standing> before = StandingIn(event, known);
  const Standing their = event.standing(theirs);
  const Standing ours = event.standing(own);
  if (their == before || IsOfFuture(their)) return false;

  const bool haveBothChanged = ours != before && !IsOfFuture(ours);
  if (haveBothChanged && before) {
    if (const std::optional<int> sum = SumOf(event, ours, their, *before)) {
      Preferences::Set(event.counter, *sum);
      return true;
    }
  }
  if (theirs == own) return false;
  if (haveBothChanged && their < ours) {
    if (MayOwe(event, their, ours)) PayWhatIsLeft(event, theirs, own);
    return false;
  }
  // Also in place of what the payment of the period that is left has stored.
  const auto take = [&] { Hold(event, theirs); };
  haveBothChanged&& MayOwe(event, ours, their) ? EventReset::BeginAnew(event.id, take) : take();
  return true;
}

}  // namespace

std::map<std::string, std::string> SharedEvents::Records(bool areCounting) {
  std::map<std::string, std::string> records;
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.standing && event.isCounting == areCounting)
      records[EnumName(event.id)] = Json::Write(EventEntries::Of(event));
  }
  return records;
}

bool SharedEvents::HasChanged(const std::string& event, const std::string& known) {
  const LiveEvent* const shared = FindShared(event);
  if (!shared || shared->isCounting) return false;
  const EventEntries own = EventEntries::Of(*shared);
  const std::optional<Standing> before = StandingIn(*shared, known);
  return before ? shared->standing(own) != *before : !own.IsEmpty();
}

bool SharedEvents::Join(const std::string& name, const std::string& record, const std::string& known) {
  const LiveEvent* const event = FindShared(name);
  const std::optional<EventEntries> theirs = event ? Read(*event, record) : std::nullopt;
  return theirs && JoinRecord(*event, *theirs, known) && !event->isCounting;
}
