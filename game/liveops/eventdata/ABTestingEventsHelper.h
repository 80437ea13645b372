#pragma once

#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"

// Events ask here for their table from the content server, at any time. If they get null, they use their built-in
// table.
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
