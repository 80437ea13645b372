#include "game/liveops/framework/schedule/EventDayData.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

CHECK_CONTENT("collections/schedules/", EventDayData);

void ActiveMonthDate::Describe(Description<ActiveMonthDate>& type) {
  type.Field("activeMonths", &ActiveMonthDate::activeMonths)
      .Field("DateIntervalList", &ActiveMonthDate::DateIntervalList);
}

void ActiveMonthDate_ForSignleDays::Describe(Description<ActiveMonthDate_ForSignleDays>& type) {
  type.Field("activeMonths", &ActiveMonthDate_ForSignleDays::activeMonths)
      .Field("DateIntervalList", &ActiveMonthDate_ForSignleDays::DateIntervalList);
}

void EventDayData::Describe(Description<EventDayData>& type) {
  using Self = EventDayData;
  type.Field("EventName", &Self::EventName).Field("MyEventType", &Self::MyEventType);
  DescribeWindow(type);
  type.Field("MonthSpecificDateList", &Self::MonthSpecificDateList)
      .Field("_ActiveMonthDate_SingleDayList", &Self::_ActiveMonthDate_SingleDayList)
      .Field("MonthMoreThanOneDayDateIntervalList", &Self::MonthMoreThanOneDayDateIntervalList)
      .Field("_ActiveMonthDateList", &Self::_ActiveMonthDateList)
      .Field("ActivateTime", &Self::ActivateTime)
      .Field("Priority", &Self::Priority);
}
