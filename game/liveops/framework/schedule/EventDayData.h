#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"
#include "game/core/items/AllEvents.h"

template <class T>
class Description;

NAMED_ENUM(TimerType, Weekly, Monthly, Specific, None);

NAMED_ENUM(UnlockedType, LevelType);

NAMED_ENUM(ActiveMonths, _28Days, _29Days, _30Days, _31Days, None);

struct ActiveMonthDate {
  static void Describe(Description<ActiveMonthDate>& type);

  ActiveMonths activeMonths = ActiveMonths::_28Days;
  std::vector<std::array<int, 2>> DateIntervalList;
};

struct ActiveMonthDate_ForSignleDays {
  static void Describe(Description<ActiveMonthDate_ForSignleDays>& type);

  ActiveMonths activeMonths = ActiveMonths::_28Days;
  std::vector<int> DateIntervalList;
};

// A schedule's window, with its kinds and days as values, or as texts for a spreadsheet.
template <class Unlocking, class Timer, class Day, class Days>
struct EventWindow {
  template <class Record>
  static void DescribeWindow(Description<Record>& type) {
    type.Field("UnlockedAt", &EventWindow::UnlockedAt)
        .Field("unlockedType", &EventWindow::unlockedType)
        .Field("timerType", &EventWindow::timerType)
        .Field("isRequiredLogiIn", &EventWindow::isRequiredLogiIn)
        .Field("WeeklyStartDay", &EventWindow::WeeklyStartDay)
        .Field("WeeklyEndDay", &EventWindow::WeeklyEndDay)
        .Field("MonthlyStartDate", &EventWindow::MonthlyStartDate)
        .Field("MonthlyEndDate", &EventWindow::MonthlyEndDate)
        .Field("IsMonthEndDate", &EventWindow::IsMonthEndDate)
        .Field("IsResetInCurrentInterval", &EventWindow::IsResetInCurrentInterval)
        .Field("NextTimeOpenDays", &EventWindow::NextTimeOpenDays)
        .Field("SpecificDays", &EventWindow::SpecificDays);
  }

  std::string EventName;
  int UnlockedAt = 0;
  Unlocking unlockedType{};
  Timer timerType{};
  bool isRequiredLogiIn = true;

  Day WeeklyStartDay{};
  Day WeeklyEndDay{};
  int MonthlyStartDate = 0;
  int MonthlyEndDate = 0;
  bool IsMonthEndDate = false;
  // The monthly window repeats inside the month, with so many days between.
  bool IsResetInCurrentInterval = false;
  int NextTimeOpenDays = 0;
  Days SpecificDays;
};

// When an event runs, and for whom: a file of content/collections/schedules/. Days are those of UTC.
struct EventDayData : EventWindow<UnlockedType, TimerType, Weekday, std::vector<Weekday>> {
  static constexpr int kUsualUnlockLevel = 40;

  EventDayData() { UnlockedAt = kUsualUnlockLevel; }

  static void Describe(Description<EventDayData>& type);
  void SetData(const EventDayData& other) { *this = other; }

  AllEvents MyEventType = AllEvents::none;

  // For the authors' calendar; the timer reads none of these.
  std::vector<int> MonthSpecificDateList;
  std::vector<ActiveMonthDate_ForSignleDays> _ActiveMonthDate_SingleDayList;
  std::vector<std::array<int, 2>> MonthMoreThanOneDayDateIntervalList;
  std::vector<ActiveMonthDate> _ActiveMonthDateList;

  // The minutes that must lie between the last event's switching-on and this one's.
  float ActivateTime = 0;
  // The event's tier; 1 comes first.
  int Priority = 0;
};
