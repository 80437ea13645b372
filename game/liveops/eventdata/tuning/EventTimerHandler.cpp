/*
 * Writes the event schedules as JSON and applies edited records to the existing schedule objects,
 * so that others who share those objects see the change.
 */
#include "game/liveops/eventdata/tuning/EventTimerHandler.h"

#include "game/liveops/eventdata/SheetReading.h"

REGISTER(EventTimerHandler);

void EventTimerHandler::Describe(Description<EventTimerHandler>& type) {
  using Self = EventTimerHandler;
  type.Field("eventDayDatas", &Self::eventDayDatas)
      .Field("JsonData", &Self::JsonData)
      .Call("SetDataToJson", &Self::SetDataToJson)
      .Call("_LoadDataFromStrig", &Self::_LoadDataFromStrig);
}

void EventTimerHandler::SetDataToJson() { JsonData = Json::Write(eventDayDatas); }

void EventTimerHandler::_LoadDataFromStrig() {
  for (EventDayData& record : Sheet::Rows<EventDayData>(JsonData)) newEventDayDatas.push_back(std::move(record));
  for (const EventDayData& record : newEventDayDatas) {
    // Empty pointers are skipped. If two schedules have the same type, only the first one changes,
    // and a record without a match changes nothing.
    const auto schedule = std::ranges::find_if(
        eventDayDatas, [&](const auto& known) { return known && known->MyEventType == record.MyEventType; });
    if (schedule != eventDayDatas.end()) (*schedule)->SetData(record);
  }
}
