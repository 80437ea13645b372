/*
 * Connects every member of the calendar entry with a text name, so that an entry can be described
 * as data. It holds no logic: the schedule values are only carried along here.
 */
#include "game/liveops/eventdata/EventCalender_GoogleSheet.h"

void EventCalender_GoogleSheet::Describe(Description<EventCalender_GoogleSheet>& type) {
  using Self = EventCalender_GoogleSheet;
  // The text is the field's name in the data, and the pointer is the member. Keep the two apart
  // when you rename a member, and keep odd spellings such as "isRequiredLogiIn".
  type.Field("EventName", &Self::EventName)
      .Field("UnlockedAt", &Self::UnlockedAt)
      .Field("unlockedType", &Self::unlockedType)
      .Field("timerType", &Self::timerType)
      .Field("isRequiredLogiIn", &Self::isRequiredLogiIn)
      .Field("StartDay", &Self::StartDay)
      .Field("EndDay", &Self::EndDay)
      .Field("StartDate", &Self::StartDate)
      .Field("EndDate", &Self::EndDate)
      .Field("IsMonthEndDate", &Self::IsMonthEndDate)
      .Field("IsResetInCurrentInterval", &Self::IsResetInCurrentInterval)
      .Field("NextTimeOpenDays", &Self::NextTimeOpenDays)
      .Field("SpecificDays", &Self::SpecificDays)
      .Field("DateList", &Self::DateList)
      .Field("_ActiveMonthDate_SingleDayList", &Self::_ActiveMonthDate_SingleDayList)
      .Field("DateIntervalList", &Self::DateIntervalList)
      .Field("_ActiveMonthDateList", &Self::_ActiveMonthDateList)
      .Field("ActivateTime", &Self::ActivateTime)
      .Field("Priority", &Self::Priority)
      .Field("FileName", &Self::FileName);
}
