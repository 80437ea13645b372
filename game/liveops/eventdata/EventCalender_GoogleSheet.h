#pragma once

#include <vector>

#include "game/liveops/eventdata/SheetDataSo.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"
#include "game/liveops/framework/schedule/EventDayData.h"

// What a downloader knows about an event of the calendar. The game uses only `FileName`, the names of the event's
// sheets. The schedule by which the event runs is in EventDayData.
struct EventCalender_GoogleSheet {
  static void Describe(Description<EventCalender_GoogleSheet>& type);

  // Always true, because the sheets must be there before the event begins.
  bool IsUnlockedAndActive() const { return true; }

  EventCalenderName EventName{};
  int UnlockedAt = 40;
  UnlockedType unlockedType{};
  TimerType timerType{};
  bool isRequiredLogiIn = false;
  Weekday StartDay{};
  Weekday EndDay{};
  int StartDate = 0;
  int EndDate = 0;
  bool IsMonthEndDate = false;
  bool IsResetInCurrentInterval = false;
  int NextTimeOpenDays = 0;
  std::vector<Weekday> SpecificDays;
  std::vector<int> DateList;
  std::vector<ActiveMonthDate_ForSignleDays> _ActiveMonthDate_SingleDayList;
  std::vector<std::array<int, 2>> DateIntervalList;
  std::vector<ActiveMonthDate> _ActiveMonthDateList;
  float ActivateTime = 0;
  int Priority = 0;
  std::vector<SheetDataSo> FileName;
};
