#pragma once

#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"

// Where an event asks for its downloaded table, at any time. None means: use the built-in one.
namespace ABTestingEventsHelper {

template <class T>
const T* GetEventData(EventCalenderName event) {
  const Ref<ABTestingEventsManager>& manager = ABTestingEventsManager::instance;
  return manager && manager->IsEventAssigned ? manager->GetEventData<T>(event) : nullptr;
}

template <class T>
const T* GetEventData(ZUR_Events event) {
  const Ref<ABTestingEventsManager>& manager = ABTestingEventsManager::instance;
  return manager && manager->IsOtherEventAssigned ? manager->GetEventData<T>(event) : nullptr;
}

}  // namespace ABTestingEventsHelper
