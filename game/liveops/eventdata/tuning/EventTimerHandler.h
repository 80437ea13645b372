#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/framework/schedule/EventDayData.h"

// The schedules of the events, which authors can edit as a text. SetDataToJson writes them to `JsonData`, and
// _LoadDataFromStrig reads them back.
class EventTimerHandler final : public Component {
 public:
  static void Describe(Description<EventTimerHandler>& type);

  void SetDataToJson();
  // Each record in the text changes the schedule that has the same `MyEventType`. Throws an exception if the text is
  // not valid.
  void _LoadDataFromStrig();

  std::vector<std::shared_ptr<EventDayData>> eventDayDatas;
  std::vector<EventDayData> newEventDayDatas;
  std::string JsonData;
};
