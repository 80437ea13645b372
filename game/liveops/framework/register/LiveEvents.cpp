#include "game/liveops/framework/register/LiveEvents.h"

#include <algorithm>

namespace {

// Made when the first event registers, before the game starts.
std::vector<LiveEvent>& RegisteredEvents() {
  static std::vector<LiveEvent> events;
  return events;
}

}  // namespace

LiveEvents::Row::Row(LiveEvent event) { RegisteredEvents().push_back(std::move(event)); }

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
