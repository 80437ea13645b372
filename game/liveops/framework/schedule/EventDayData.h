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

// From which level on and on which days an event runs. This is a template because EventDayData has enums for kinds and
// days, and EventCSVClass has texts for a spreadsheet.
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
  // These two are for monthly events. If the first is true, the event runs several times in a month. The second is the
  // number of days between.
  bool IsResetInCurrentInterval = false;
  int NextTimeOpenDays = 0;
  Days SpecificDays;
};

// Says from which level on and on which days an event runs. Each file in content/collections/schedules/ is one of
// these. Days are UTC days.
struct EventDayData : EventWindow<UnlockedType, TimerType, Weekday, std::vector<Weekday>> {
  static constexpr int kUsualUnlockLevel = 40;

  EventDayData() { UnlockedAt = kUsualUnlockLevel; }

  static void Describe(Description<EventDayData>& type);
  void SetData(const EventDayData& other) { *this = other; }

  AllEvents MyEventType = AllEvents::none;

  // Nothing in the game reads these four. They are for the designers' calendar.
  std::vector<int> MonthSpecificDateList;
  std::vector<ActiveMonthDate_ForSignleDays> _ActiveMonthDate_SingleDayList;
  std::vector<std::array<int, 2>> MonthMoreThanOneDayDateIntervalList;
  std::vector<ActiveMonthDate> _ActiveMonthDateList;

  // The delay: how many minutes after the last new event, or after the game's start, this one may appear. 0 means at
  // once.
  float ActivateTime = 0;
  // Of the events with a delay, those with priority 1 appear first.
  int Priority = 0;
};
