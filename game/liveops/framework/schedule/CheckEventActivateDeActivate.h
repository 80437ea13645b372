#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "game/liveops/framework/schedule/EventDayData.h"
#include "game/shell/payouts/Payouts.h"

// The schedule and the state of every timed event, under keys made of its name. Its timer writes the schedule whenever
// the main scene loads; everybody else asks here, also in a level.
namespace CheckEventActivateDeActivate {

using Name = std::string_view;
using Names = std::set<std::string, std::less<>>;

// The events with a delay that were found unlocked and inside their window, and those of them that are switched on.
// Both lists last as long as the process.
inline Names ActiveEventList;
inline Names CurrentActiveEventList;
// Since the main scene was last loaded: one has been switched on; so many timers have tried.
inline bool IsAdded = false;
inline int ActivateEventsCounter = 0;
// By Clock::SinceStart.
inline double LastOpenEventTime = 0;
// How many events each tier has, and the highest tier that may be switched on now.
inline std::map<int, int> PriorityDict;
inline int currentPriority = 1;
// A level has been entered.
inline bool IsActivePlayAreaOnce = false;

void SetUnlockedAt(Name event, int level);
void SetUnlockedType(Name event, UnlockedType type);
void SetTimerType(Name event, TimerType type);
void SetActivateTime(Name event, float minutes);
void SetPriority(Name event, int priority);
// A weekday takes the place of the date, and the other way round.
void SetStartWeekDay(Name event, Weekday day);
void SetEndWeekDay(Name event, Weekday day);
void SetStartDate(Name event, int date);
void SetEndDate(Name event, int date);
void SetEventInterval(Name event, int days);
void SetResetType(Name event, bool isResetInCurrentInterval);
// Not stored.
void SetSpecificDays(Name event, std::vector<Weekday> days);
void SetRank(Name event, int rank);
// Now it has been switched on; now its screen has been opened.
void SetActivateFirstNextTime(Name event);
void SetIsOpenOnce(Name event);

// The event's button has stood in the main scene before.
bool HasStoredSchedule(Name event);
int GetUnlockedAt(Name event);
inline UnlockedType GetUnlockedType(Name /*event*/) { return UnlockedType::LevelType; }
TimerType GetTimeType(Name event);
float GetActivateTime(Name event);
int GetPriority(Name event);
// Sunday is 0.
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

// The event's days around that moment, or the next ones, from midnight to midnight.
Payouts::Round GetRound(Name event, DateTime moment);

bool IsEventUnlocked(Name event);
// Today lies in its window.
bool IsEventActive(Name event);
// Unlocked, in its window and past its delay: it runs.
bool IsEventUnlockedAndActive(Name event);
bool CheckActivateTime(Name event);
// The event has no delay, or was switched on in its present interval.
bool IsAchieveFirstNextTime(Name event);
// The moment lies in the event's present interval. The calendar itself is ServerTimeCheckController's.
bool CheckEvent_LastupdateTime(Name event, int64_t ticks);
// A window may end on Sunday, but not reach past it.
bool CheckIsActiveDay(int StartDay, int EndDay);
bool CheckSpecificDays(Name event);
// Drops a mark of an earlier interval first.
bool CheckIsOpenOnce(Name event);

// What is stored of the event's player, and not of its schedule.
bool IsPlayersEntry(Name event, std::string_view key);
void DeleteEventKeys(Name event, bool isDeleteClaimedrewards, bool hasDeleteRecord = false);
void DeleteAchieveFirstNextTime(Name event);
// The main scene has been loaded: one more event may be switched on.
void BeginSceneLoad();
void AddEventInPriorityDict(Name event, int priority);
// Opens the next tier when all of the event's own are switched on.
void UpdateCurrentPriority(Name event);

}  // namespace CheckEventActivateDeActivate
