/*
 * Keeps one list of running events without duplicates; a second instance destroys its own object
 * on creation, so the first one keeps the list.
 */
#include "game/liveops/framework/starters/EventsDataManager.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(EventsDataManager);

void EventsDataManager::AddEvent(const Ref<IBasicEvent>& event) {
  if (std::find(myRunningEvents.begin(), myRunningEvents.end(), event) != myRunningEvents.end()) return;
  myRunningEvents.push_back(event);
}

void EventsDataManager::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
}
