/*
 * Keeps one replaceable catalogue of rewards and searches it by kind. GetRewardSO casts what
 * AssetOf finds to the type that the caller wants.
 */
#include "game/liveops/eventdata/EventRewardManager.h"

#include <algorithm>

REGISTER(EventRewardManager);

void EventRewardSO::Describe(Description<EventRewardSO>& type) {
  type.Field("eventType", &EventRewardSO::eventType).Field("eventRewardSO", &EventRewardSO::eventRewardSO);
}

void AllEventRewardSO::Describe(Description<AllEventRewardSO>& type) {
  type.Field("eventRewards", &AllEventRewardSO::eventRewards);
}

void EventRewardManager::Describe(Description<EventRewardManager>& type) {
  type.Field("EventRewardSO", &EventRewardManager::EventRewardSO);
}

// A later manager doesn't replace one that is already registered.
void EventRewardManager::OnCreated() {
  if (!Instance) Instance = this;
}

void EventRewardManager::SetEventRewardFromAssetBundle(std::shared_ptr<AllEventRewardSO> eventRewardSO) {
  EventRewardSO = std::move(eventRewardSO);
}

// Null can mean no catalogue, no entry or an entry without rewards. The first entry of a kind
// wins.
IEventRewardSO* EventRewardManager::AssetOf(EventReward kind) const {
  if (!EventRewardSO) return nullptr;
  const auto& entries = EventRewardSO->eventRewards;
  // The leading `::` is needed, because inside this class the plain name means the member.
  const auto entry = std::ranges::find(entries, kind, &::EventRewardSO::eventType);
  return entry == entries.end() ? nullptr : entry->eventRewardSO.Get();
}
