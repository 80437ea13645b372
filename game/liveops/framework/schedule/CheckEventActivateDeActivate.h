#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "game/liveops/framework/schedule/EventDayData.h"
#include "game/shell/payouts/Payouts.h"

// The schedules and the state of all timed events, in the local store under keys that contain the event's name.
// WeekMonthlyEventTimer writes an event's schedule when the main scene loads. Other code calls these functions to read
// it, also in a level.
//
// An event with a delay (EventDayData::ActivateTime) doesn't appear on its first day at once. These events are
// "switched on" one after the other: at most one each time the main scene loads, and those with priority 1 first.
namespace CheckEventActivateDeActivate {

using Name = std::string_view;
using Names = std::set<std::string, std::less<>>;

// Both lists have events with a delay, and last until the game's process ends. The first one has those that are
// unlocked and whose days have come. The second one has those of them that are switched on.
inline Names ActiveEventList;
inline Names CurrentActiveEventList;
// These two are about the time since the main scene was last loaded: whether an event was switched on, and how many
// timers have tried to switch on theirs.
inline bool IsAdded = false;
inline int ActivateEventsCounter = 0;
// When an event was last switched on, in seconds of Clock::SinceStart.
inline double LastOpenEventTime = 0;
// PriorityDict counts the events with each priority. currentPriority is the highest number whose turn has come: if it
// is 2, events with the priorities 1 and 2 can be switched on.
inline std::map<int, int> PriorityDict;
inline int currentPriority = 1;
// Whether the player has entered a level since the game was started.
inline bool IsActivePlayAreaOnce = false;

void SetUnlockedAt(Name event, int level);
void SetUnlockedType(Name event, UnlockedType type);
void SetTimerType(Name event, TimerType type);
void SetActivateTime(Name event, float minutes);
void SetPriority(Name event, int priority);
// These four store the first or last day of an event, as a weekday or as a date of the month. Each deletes the other
// form.
void SetStartWeekDay(Name event, Weekday day);
void SetEndWeekDay(Name event, Weekday day);
void SetStartDate(Name event, int date);
void SetEndDate(Name event, int date);
void SetEventInterval(Name event, int days);
void SetResetType(Name event, bool isResetInCurrentInterval);
// Keeps the days in memory only, unlike the rest of the schedule.
void SetSpecificDays(Name event, std::vector<Weekday> days);
void SetRank(Name event, int rank);
// These two store the present time: the first as the time when the event was switched on, the second as the time when
// its window was opened.
void SetActivateFirstNextTime(Name event);
void SetIsOpenOnce(Name event);

// True if the event's schedule was stored before, because its button has already been in the main scene.
bool HasStoredSchedule(Name event);
int GetUnlockedAt(Name event);
inline UnlockedType GetUnlockedType(Name /*event*/) { return UnlockedType::LevelType; }
TimerType GetTimeType(Name event);
float GetActivateTime(Name event);
int GetPriority(Name event);
// Returns the weekday's number. Sunday is 0.
int GetDayFromString(std::string_view day);
int GetStartWeekDay(Name event);
int GetEndWeekDay(Name event);
int GetStartDate(Name event, int otherwise = 0);
int GetEndDate(Name event, int otherwise = 25);
int GetEventInterval(Name event);
bool GetResetType(Name event);
int GetRank(Name event);
int GetClaimedValue(Name event, int whichclaim);
int64_t GetIsOpenOnceDate(Name event);
bool HasActivateFirstNextTime(Name event);
DateTime GetNowDateTime();

// Returns the event's days around `moment`, from midnight to midnight. Between two rounds of a weekly event, returns
// the next round. For a monthly event, always returns the days in the month of `moment`.
Payouts::Round GetRound(Name event, DateTime moment);

bool IsEventUnlocked(Name event);
// True if today is one of the event's days.
bool IsEventActive(Name event);
// True if the event runs: it is unlocked, today is one of its days, and its delay is over.
bool IsEventUnlockedAndActive(Name event);
bool CheckActivateTime(Name event);
// True if the event has no delay, or was switched on in the present round.
bool IsAchieveFirstNextTime(Name event);
// The local store's key for the time at which the event was last switched on.
std::string KeyOfSwitchingOn(Name event);
// True if `switchedOnAt`, the text that is stored under this key, is a time in the event's present round.
bool IsOfPresentRound(Name event, const std::string& switchedOnAt);
// True if a stored time, in ticks, is in the event's present round. Unlike the function in ServerTimeCheckController,
// this one also knows events that run several times in a month.
bool CheckEvent_LastupdateTime(Name event, int64_t ticks);
// True if today is between the two weekdays. A period can end on a Sunday but not go on after it: Friday to Monday is
// never true.
bool CheckIsActiveDay(int StartDay, int EndDay);
bool CheckSpecificDays(Name event);
// True if the event's window was opened in the present round. Deletes the mark of an earlier round.
bool CheckIsOpenOnce(Name event);

// True if `key` belongs to the player's progress in the event, and not to the event's schedule.
bool IsPlayersEntry(Name event, std::string_view key);
void DeleteEventKeys(Name event, bool isDeleteClaimedrewards, bool hasDeleteRecord = false);
void DeleteAchieveFirstNextTime(Name event);
// Call this when the main scene has been loaded. One more event can then be switched on.
void BeginSceneLoad();
void AddEventInPriorityDict(Name event, int priority);
// If all events with this event's priority are switched on, lets those with the next priority follow.
void UpdateCurrentPriority(Name event);

}  // namespace CheckEventActivateDeActivate
