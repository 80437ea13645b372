#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

#include <algorithm>

#include "engine/json/Format.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"

namespace CheckEventActivateDeActivate {

namespace {

// These parts of a store key follow the event's name, as in "CarRaceEvent_UnlockedAt".
constexpr char _UnlockedAt[] = "_UnlockedAt";
constexpr char _UnlockedType[] = "_UnlockedType";
constexpr char _TimerType[] = "_EndDay";
constexpr char _StartWeekDay[] = "_StartWeekDay";
constexpr char _EndWeekDay[] = "_EndWeekDay";
constexpr char _StartDate[] = "_StartDate";
constexpr char _EndDate[] = "_EndDate";
constexpr char _EventInterval[] = "_EventInterval";
constexpr char _IsResetInCurrentInterval[] = "_IsResetInCurrentInterval";
constexpr char _IsOpenOnce[] = "_IsOpenOnce";
constexpr char _Rank[] = "_Rank";
constexpr char _IsClaimed[] = "_IsClaimed";
// These come before the event's name, as in "ActivateTime_CarRaceEvent".
constexpr char FirstTimerOpenInFirstInterval[] = "FirstTimerOpenInFirstInterval_";
constexpr char ActivateTime[] = "ActivateTime_";
constexpr char Priority[] = "Priority_";

constexpr char kMomentForm[] = "MM/dd/yyyy HH:mm:ss";
constexpr int kLastTier = 9;

std::map<std::string, std::vector<Weekday>, std::less<>> SpecificWeekDay;

bool IsInMonthlyWindow(Name event, DateTime moment) {
  return moment.Day() >= GetStartDate(event) && moment.Day() <= GetEndDate(event);
}

}  // namespace

void SetUnlockedAt(Name event, int level) { SPrefs::SetInt(Concat(event, _UnlockedAt), level); }
void SetUnlockedType(Name event, UnlockedType type) { SPrefs::SetString(Concat(event, _UnlockedType), EnumName(type)); }
void SetTimerType(Name event, TimerType type) { SPrefs::SetString(Concat(event, _TimerType), EnumName(type)); }
void SetActivateTime(Name event, float minutes) { SPrefs::SetFloat(Concat(ActivateTime, event), minutes); }
void SetPriority(Name event, int priority) { SPrefs::SetInt(Concat(Priority, event), priority); }
void SetEventInterval(Name event, int days) { SPrefs::SetInt(Concat(event, _EventInterval), days); }
void SetRank(Name event, int rank) { SPrefs::SetInt(Concat(event, _Rank), rank); }
void SetSpecificDays(Name event, std::vector<Weekday> days) { SpecificWeekDay[std::string(event)] = std::move(days); }

void SetStartWeekDay(Name event, Weekday day) {
  SPrefs::SetString(Concat(event, _StartWeekDay), EnumName(day));
  SPrefs::DeleteKey(Concat(event, _StartDate));
}

void SetEndWeekDay(Name event, Weekday day) {
  SPrefs::SetString(Concat(event, _EndWeekDay), EnumName(day));
  SPrefs::DeleteKey(Concat(event, _EndDate));
}

void SetStartDate(Name event, int date) {
  SPrefs::SetInt(Concat(event, _StartDate), date);
  SPrefs::DeleteKey(Concat(event, _StartWeekDay));
}

void SetEndDate(Name event, int date) {
  SPrefs::SetInt(Concat(event, _EndDate), date);
  SPrefs::DeleteKey(Concat(event, _EndWeekDay));
}

void SetResetType(Name event, bool isResetInCurrentInterval) {
  SPrefs::SetBool(Concat(event, _IsResetInCurrentInterval), isResetInCurrentInterval);
}

void SetActivateFirstNextTime(Name event) {
  const std::string now = GetNowDateTime().ToText(kMomentForm);
  SPrefs::SetString(KeyOfSwitchingOn(event), now);
  Log::Info("SetActivateFirstNextTime[", event, "]===> ", now);
}

void SetIsOpenOnce(Name event) {
  SPrefs::SetBool(Concat(event, _IsOpenOnce), true);
  GlobalTimerScript::SetTimer(Concat(event, _IsOpenOnce, _StartDate));
}

bool HasStoredSchedule(Name event) { return SPrefs::HasKey(Concat(event, _UnlockedAt)); }
int GetUnlockedAt(Name event) { return SPrefs::GetInt(Concat(event, _UnlockedAt), EventDayData::kUsualUnlockLevel); }

TimerType GetTimeType(Name event) {
  return ParseEnum<TimerType>(SPrefs::GetString(Concat(event, _TimerType))).value_or(TimerType::None);
}

float GetActivateTime(Name event) { return SPrefs::GetFloat(Concat(ActivateTime, event)); }
int GetPriority(Name event) { return SPrefs::GetInt(Concat(Priority, event)); }
int GetDayFromString(std::string_view day) { return int(ParseEnum<Weekday>(day).value_or(Weekday::Monday)); }
int GetStartWeekDay(Name event) { return GetDayFromString(SPrefs::GetString(Concat(event, _StartWeekDay), "Monday")); }
int GetEndWeekDay(Name event) { return GetDayFromString(SPrefs::GetString(Concat(event, _EndWeekDay), "Thursday")); }
int GetStartDate(Name event, int otherwise) { return SPrefs::GetInt(Concat(event, _StartDate), otherwise); }
int GetEndDate(Name event, int otherwise) { return SPrefs::GetInt(Concat(event, _EndDate), otherwise); }
int GetEventInterval(Name event) { return SPrefs::GetInt(Concat(event, _EventInterval)); }
bool GetResetType(Name event) { return SPrefs::GetBool(Concat(event, _IsResetInCurrentInterval)); }
int GetRank(Name event) { return SPrefs::GetInt(Concat(event, _Rank)); }
int GetClaimedValue(Name event, int whichclaim) { return SPrefs::GetInt(Concat(event, _IsClaimed, whichclaim)); }
bool HasActivateFirstNextTime(Name event) { return SPrefs::HasKey(KeyOfSwitchingOn(event)); }
DateTime GetNowDateTime() { return GameUtilities::Now(); }

int64_t GetIsOpenOnceDate(Name event) {
  return GlobalTimerScript::StoredMoment(Concat(event, _IsOpenOnce, _StartDate)).value_or(DateTime::Min()).Ticks();
}

Payouts::Round GetRound(Name event, DateTime moment) {
  constexpr int kDaysInWeek = 7;
  const auto daysTo = [](int from, int to) { return (to - from + kDaysInWeek) % kDaysInWeek; };
  const DateTime day = moment.Date();
  switch (GetTimeType(event)) {
    case TimerType::Weekly: {
      const int last = GetEndWeekDay(event);
      const DateTime end = day.AddDays(daysTo(int(day.DayOfWeek()), last) + 1);
      return {end.AddDays(-daysTo(GetStartWeekDay(event), last) - 1), end};
    }
    case TimerType::Monthly:
      return {day.AddDays(GetStartDate(event) - day.Day()), day.AddDays(GetEndDate(event) - day.Day() + 1)};
    case TimerType::Specific: return {day, day.AddDays(1)};
    default: return {day, day.AddDays(kDaysInWeek)};
  }
}

bool IsEventUnlocked(Name event) { return SPrefs::GetInt(DBKeys::Level) >= GetUnlockedAt(event); }

bool IsEventActive(Name event) {
  switch (GetTimeType(event)) {
    case TimerType::Weekly: return CheckIsActiveDay(GetStartWeekDay(event), GetEndWeekDay(event));
    case TimerType::Monthly: return IsInMonthlyWindow(event, GetNowDateTime());
    case TimerType::Specific: return CheckSpecificDays(event);
    default: return true;
  }
}

bool IsEventUnlockedAndActive(Name event) {
  return IsEventUnlocked(event) && IsEventActive(event) && CheckActivateTime(event);
}

bool CheckActivateTime(Name event) {
  const bool hasWaited =
      CurrentActiveEventList.contains(event) && Clock::SinceStart() - LastOpenEventTime >= GetActivateTime(event) * 60;
  return hasWaited || IsAchieveFirstNextTime(event);
}

bool IsAchieveFirstNextTime(Name event) {
  if (GetActivateTime(event) == 0) return true;
  if (!HasActivateFirstNextTime(event)) return false;
  const std::string text = SPrefs::GetString(KeyOfSwitchingOn(event));
  if (DateTime::Parse(text, kMomentForm)) return IsOfPresentRound(event, text);
  Log::Error("[", event, ",DateTimeKey]=> ", text, " ===> IsActivateFirstNextTime Error: not a date");
  DeleteAchieveFirstNextTime(event);
  return false;
}

std::string KeyOfSwitchingOn(Name event) { return Concat(FirstTimerOpenInFirstInterval, event); }

// If the time is in the future, the clock was wrong then or is wrong now. Either way the player has already waited for
// the event, so this function checks the present time instead.
bool IsOfPresentRound(Name event, const std::string& switchedOnAt) {
  const std::optional<DateTime> moment = DateTime::Parse(switchedOnAt, kMomentForm);
  return moment && CheckEvent_LastupdateTime(event, std::min(*moment, GetNowDateTime()).Ticks());
}

bool CheckEvent_LastupdateTime(Name event, int64_t ticks) {
  if (!ServerTimeCheckController::CheckEvent_LastupdateTime(event, ticks)) return false;
  const bool repeatsInMonth = GetTimeType(event) == TimerType::Monthly && GetResetType(event);
  return !repeatsInMonth || IsInMonthlyWindow(event, DateTime::FromTicks(ticks));
}

bool CheckIsActiveDay(int StartDay, int EndDay) {
  const int today = int(GetNowDateTime().DayOfWeek());
  if (EndDay == int(Weekday::Sunday)) return today == EndDay || today >= StartDay;
  return today >= StartDay && today <= EndDay;
}

bool CheckSpecificDays(Name event) {
  const auto days = SpecificWeekDay.find(event);
  return days != SpecificWeekDay.end() && std::ranges::count(days->second, GetNowDateTime().DayOfWeek()) > 0;
}

bool CheckIsOpenOnce(Name event) {
  const std::string key = Concat(event, _IsOpenOnce);
  if (!CheckEvent_LastupdateTime(event, GetIsOpenOnceDate(event))) SPrefs::DeleteKey(key);
  return SPrefs::HasKey(key);
}

bool IsPlayersEntry(Name event, std::string_view key) {
  return key.starts_with(Concat(event, _IsOpenOnce)) || key == Concat(event, _Rank) ||
         key == Concat(event, _IsClaimed) || key == KeyOfSwitchingOn(event);
}

void DeleteEventKeys(Name event, bool isDeleteClaimedrewards, bool /*hasDeleteRecord*/) {
  SPrefs::DeleteKey(Concat(event, _IsOpenOnce));
  if (isDeleteClaimedrewards) SPrefs::DeleteKey(Concat(event, _Rank));
}

void DeleteAchieveFirstNextTime(Name event) { SPrefs::DeleteKey(KeyOfSwitchingOn(event)); }

void BeginSceneLoad() {
  IsAdded = false;
  ActivateEventsCounter = 0;
}

void AddEventInPriorityDict(Name event, int priority) {
  ++PriorityDict[priority];
  UpdateCurrentPriority(event);
}

void UpdateCurrentPriority(Name event) {
  const int priority = GetPriority(event);
  const auto tier = PriorityDict.find(priority);
  if (tier == PriorityDict.end()) return Log::Info("Priority does not added: [", event, ",", priority, "]");

  if (CheckActivateTime(event)) currentPriority = std::max(currentPriority, priority);
  // If there is only one event with a delay, it doesn't keep players waiting who have already entered a level.
  if (CurrentActiveEventList.empty() && ActiveEventList.size() == 1 && IsActivePlayAreaOnce) {
    CurrentActiveEventList.emplace(event);
  }
  if (!CurrentActiveEventList.contains(event)) return;

  // Events that are over no longer keep the next tier waiting.
  const bool isTierDone = std::ranges::none_of(ActiveEventList, [priority](const std::string& other) {
    return GetPriority(other) == priority && IsEventActive(other) && !CurrentActiveEventList.contains(other);
  });
  const auto next = PriorityDict.upper_bound(std::max(currentPriority, 0));
  if (isTierDone && next != PriorityDict.end() && next->first <= kLastTier && IsEventUnlocked(event)) {
    currentPriority = next->first;
  }
  Log::Info("UpdateCurrentPriority[", currentPriority, ",", priority, ",", event, ",", CurrentActiveEventList.size(),
            "]===> ", Json::Write(PriorityDict));
}

}  // namespace CheckEventActivateDeActivate
