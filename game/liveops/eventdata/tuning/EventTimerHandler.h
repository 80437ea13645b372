#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/framework/schedule/EventDayData.h"

// The events' schedules as a text that can be edited and pasted back.
class EventTimerHandler final : public Component {
 public:
  static void Describe(Description<EventTimerHandler>& type);

  void SetDataToJson();
  // Each record of the text changes the schedule of its MyEventType. A text that does not parse throws.
  void _LoadDataFromStrig();

  std::vector<std::shared_ptr<EventDayData>> eventDayDatas;
  std::vector<EventDayData> newEventDayDatas;
  std::string JsonData;
};
