#include "game/liveops/framework/register/EventEntries.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

bool EventEntries::IsOf(const LiveEvent& event, const std::string& key) {
  return (event.schedule && CheckEventActivateDeActivate::IsPlayersEntry(event.schedule, key)) ||
         std::ranges::count(event.keys, key) > 0 ||
         std::ranges::any_of(event.keyPrefixes, [&](const char* start) { return key.starts_with(start); });
}

EventEntries EventEntries::Of(const LiveEvent& event) {
  return {Matching([&](const std::string& key) { return IsOf(event, key); })};
}

void EventEntries::StoreAs(const LiveEvent& event) const {
  for (const std::string& key : Preferences::Keys()) {
    if (IsOf(event, key)) Preferences::Delete(key);
  }
  Store();
  if (event.reload) event.reload();
}

void EventEntries::KeepThoseOf(const LiveEvent& event) {
  const auto isForeign = [&](const auto& entry) { return !IsOf(event, entry.first); };
  std::erase_if(numbers, isForeign);
  std::erase_if(fractions, isForeign);
  std::erase_if(texts, isForeign);
}
