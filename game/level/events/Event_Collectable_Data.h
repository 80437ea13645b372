#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/level/events/LossableEventData.h"

// Keeps the event progress of a won level until the main screen has shown it. There its icons fly to the events'
// buttons.
class Event_Collectable_Data final : public Component {
 public:
  static inline Ref<Event_Collectable_Data> instance;

  void EventDataAfterLevelWin(std::vector<LossableEventData> data) { lastLevelEventProgressData = std::move(data); }
  const std::vector<LossableEventData>& GetEventProgressData() const { return lastLevelEventProgressData; }
  void ResetEventCollectionData() { lastLevelEventProgressData.clear(); }

  void OnCreated() override { instance = this; }

 private:
  std::vector<LossableEventData> lastLevelEventProgressData;
};
