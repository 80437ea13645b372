#include "game/liveops/framework/schedule/EventDayData.h"

#include "engine/app/ContentCheck.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Description.h"
#include "game/shell/localisation/TermStore.h"

CHECK_CONTENT("collections/schedules/", EventDayData);

namespace {

// A weekly event must run within one week, from Sunday to Saturday. Only its last day can be the Sunday after that
// week.
void CheckWeek(const EventDayData& event, const Json::Node& lastDay, Reading& faults) {
  if (event.WeeklyEndDay == Weekday::Sunday || event.WeeklyStartDay <= event.WeeklyEndDay) return;
  std::vector<std::string> allowed;
  for (const Weekday day : EnumValues<Weekday>()) {
    if (day >= event.WeeklyStartDay) allowed.push_back(EnumName(day));
  }
  faults.Complain(lastDay, Concat("an event that begins on ", EnumName(event.WeeklyStartDay), " can end on ",
                                  Strings::Join(allowed, ", "), " or Sunday, and not on ", EnumName(event.WeeklyEndDay),
                                  ": it would never run"));
}

void CheckMonth(const EventDayData& event, const Json::Node& file, Reading& faults) {
  const bool hasDates = event.MonthlyStartDate >= 1 && event.MonthlyStartDate <= 31 && event.MonthlyEndDate <= 31;
  if (hasDates && (event.IsMonthEndDate || event.MonthlyStartDate <= event.MonthlyEndDate)) return;
  faults.Complain(file, "MonthlyStartDate and MonthlyEndDate must be dates from 1 to 31, the later one last");
}

const ContentRule kSchedulesCanRun([](Reading& faults) {
  for (const std::string& path : Assets::Paths<EventDayData>("collections/schedules/")) {
    const auto event = Assets::Load<EventDayData>(path);
    const Json::Node file = ContentFiles::ReadJson(path + ".json");
    if (!event || file.IsNull()) continue;
    // The name must be a text key, because the messages of the event's button begin with it.
    TermStore::Get().CheckTerm(file["EventName"], faults);
    const bool isWeekly = event->timerType == TimerType::Weekly;
    if (isWeekly) CheckWeek(*event, file.Has("WeeklyEndDay") ? file["WeeklyEndDay"] : file, faults);
    if (event->timerType == TimerType::Monthly) CheckMonth(*event, file, faults);
    if (event->timerType == TimerType::Specific && event->SpecificDays.empty()) {
      faults.Complain(file, "names no \"SpecificDays\", such as [\"Monday\", \"Friday\"]: it would never run");
    }
  }
});

}  // namespace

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
