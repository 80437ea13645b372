/*
 * Flattens the event schedules into lines of plain values and writes them as JSON.
 * CreateCSVListClass walks through `eventsData`, turns each schedule that is present into a line
 * with Exported, and collects the lines in `eventsDataCSV`, which is what ends up in `JsonData`.
 */
#include "game/liveops/eventdata/tuning/EventsCalenderManager.h"

#include "engine/json/Json.h"
#include "engine/run/Device.h"

REGISTER(EventsCalenderManager);

namespace {

EventCSVClass Exported(const EventDayData& event) {
  EventCSVClass line;
  line.EventName = event.EventName;
  line.UnlockedAt = event.UnlockedAt;
  line.unlockedType = EnumName(event.unlockedType);
  line.timerType = EnumName(event.timerType);
  line.isRequiredLogiIn = event.isRequiredLogiIn;
  // Only the window fields that belong to the timer type are filled. A weekly event, for example,
  // keeps the defaults in its monthly fields and in `SpecificDays`.
  if (event.timerType == TimerType::Weekly) {
    line.WeeklyStartDay = EnumName(event.WeeklyStartDay);
    line.WeeklyEndDay = EnumName(event.WeeklyEndDay);
  } else if (event.timerType == TimerType::Monthly) {
    line.MonthlyStartDate = event.MonthlyStartDate;
    line.MonthlyEndDate = event.MonthlyEndDate;
    line.IsMonthEndDate = event.IsMonthEndDate;
    line.IsResetInCurrentInterval = event.IsResetInCurrentInterval;
    line.NextTimeOpenDays = event.NextTimeOpenDays;
  } else if (event.timerType == TimerType::Specific) {
    line.SpecificDays = EventsCalenderManager::GetStringOfList(event.SpecificDays);
  }
  return line;
}

}  // namespace

void EventCalenderVersion::Describe(Description<EventCalenderVersion>& type) {
  type.Field("Version", &EventCalenderVersion::Version).Field("EventList", &EventCalenderVersion::EventList);
}

void EventCSVClass::Describe(Description<EventCSVClass>& type) {
  type.Field("EventName", &EventCSVClass::EventName);
  DescribeWindow(type);
}

void EventCalenderVersionCSV::Describe(Description<EventCalenderVersionCSV>& type) {
  type.Field("EventList", &EventCalenderVersionCSV::EventList);
}

void EventsCalenderManager::Describe(Description<EventsCalenderManager>& type) {
  using Self = EventsCalenderManager;
  type.Field("eventsData", &Self::eventsData)
      .Field("eventsDataCSV", &Self::eventsDataCSV)
      .Field("JsonData", &Self::JsonData)
      .Call("CreateCSVListClass", &Self::CreateCSVListClass);
}

void EventsCalenderManager::CreateCSVListClass() {
  // A version that is already set stays. It isn't part of the exported text, because only
  // `eventsDataCSV` is written.
  if (eventsData.Version.empty()) eventsData.Version = Device::Current().appVersion;
  // Without this, a second call would add the lines again.
  eventsDataCSV = {};
  for (const auto& event : eventsData.EventList) {
    if (event) eventsDataCSV.EventList.push_back(Exported(*event));
  }
  JsonData = Json::Write(eventsDataCSV);
}
