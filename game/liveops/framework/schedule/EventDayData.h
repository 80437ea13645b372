#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"
#include "game/core/items/AllEvents.h"

template <class T>
class Description;

ENUM_NAMES(Weekday, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday);

enum class TimerType { Weekly, Monthly, Specific, None };
ENUM_NAMES(TimerType, Weekly, Monthly, Specific, None);

enum class UnlockedType { LevelType };
ENUM_NAMES(UnlockedType, LevelType);

enum class ActiveMonths { _28Days, _29Days, _30Days, _31Days, None };
ENUM_NAMES(ActiveMonths, _28Days, _29Days, _30Days, _31Days, None);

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

// When an event runs, and for whom: a file of content/collections/schedules/. Days are those of UTC.
struct EventDayData {
  static constexpr int kUsualUnlockLevel = 40;

  static void Describe(Description<EventDayData>& type);
  void SetData(const EventDayData& other) { *this = other; }

  std::string EventName;
  AllEvents MyEventType = AllEvents::none;
  int UnlockedAt = kUsualUnlockLevel;
  UnlockedType unlockedType = UnlockedType::LevelType;
  TimerType timerType = TimerType::Weekly;
  bool isRequiredLogiIn = true;

  Weekday WeeklyStartDay = Weekday::Sunday;
  Weekday WeeklyEndDay = Weekday::Sunday;
  int MonthlyStartDate = 0;
  int MonthlyEndDate = 0;
  bool IsMonthEndDate = false;
  // The monthly window repeats inside the month, with so many days between.
  bool IsResetInCurrentInterval = false;
  int NextTimeOpenDays = 0;
  std::vector<Weekday> SpecificDays;

  // For the authors' calendar; the timer reads none of these.
  std::vector<int> MonthSpecificDateList;
  std::vector<ActiveMonthDate_ForSignleDays> _ActiveMonthDate_SingleDayList;
  std::vector<std::array<int, 2>> MonthMoreThanOneDayDateIntervalList;
  std::vector<ActiveMonthDate> _ActiveMonthDateList;

  // The minutes that must lie between the last event's switching-on and this one's.
  float ActivateTime = 0;
  // Its tier; 1 comes first.
  int Priority = 0;
};
