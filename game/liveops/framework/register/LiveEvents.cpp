#include "game/liveops/framework/register/LiveEvents.h"

#include <algorithm>

#include "engine/json/Node.h"
#include "game/liveops/framework/register/EventEntries.h"

namespace {

// The list is a static variable in a function, so that it exists before the first event registers. That happens before
// the game starts.
std::vector<LiveEvent>& RegisteredEvents() {
  static std::vector<LiveEvent> events;
  return events;
}

void AddKey(LiveEvent& event, const char* key) {
  const auto isOne = [key](std::string_view known) { return known == key; };
  if (std::ranges::none_of(event.keys, isOne) && std::ranges::none_of(event.keyPrefixes, isOne))
    event.keys.push_back(key);
}

}  // namespace

// Reads the start of a round. It is stored as a date, or as the ticks of any moment on the round's first day.
std::optional<DateTime> LiveEvent::Calendar::StartIn(const std::string& text) const {
  if (read) return read(text);
  const std::optional<int64_t> ticks = Json::Node(text).AsInteger();
  return ticks ? std::optional(DateTime::FromTicks(*ticks).Date()) : DateTime::Parse(text);
}

LiveEvents::Row::Row(LiveEvent event) {
  if (event.calendar.start) AddKey(event, event.calendar.start);
  for (const LiveEvent::Count& count : event.counts) {
    AddKey(event, count.key);
    if (count.countedElsewhereKey) AddKey(event, count.countedElsewhereKey);
  }
  for (const auto* const further : {&event.boughtUntilKeys, &event.teamPointKeys}) {
    for (const char* const key : *further) AddKey(event, key);
  }
  if (!event.standing && !event.counts.empty()) {
    event.standing = [calendar = event.calendar](const EventEntries& stored) {
      return LiveEvent::Standing{calendar.StartIn(stored.Text(calendar.start)).value_or(DateTime::Min())};
    };
  }
  RegisteredEvents().push_back(std::move(event));
}

const std::vector<LiveEvent>& LiveEvents::All() { return RegisteredEvents(); }

const LiveEvent* LiveEvents::Find(AllEvents id) {
  const auto found = std::ranges::find(All(), id, &LiveEvent::id);
  return found == All().end() ? nullptr : &*found;
}

std::string LiveEvents::NameOf(AllEvents id) {
  if (id == AllEvents::Daily_Reward) return "Daily_Rewards";
  std::string term(EnumName(id));
  std::ranges::replace(term, '_', ' ');
  return term;
}
