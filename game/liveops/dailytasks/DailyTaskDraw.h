#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

struct DailyTaskTemplate;

// Which three tasks the player has today. It is all in the store, so that they count without their popup.
namespace DailyTaskDraw {

inline constexpr int kSlots = 3;
inline constexpr char DayStringForDailyTask[] = "DayStringForDailyTask";
inline constexpr char kDateKey[] = "DateStringForDailyTask";
// Present until the day's one swap for coins is used.
inline constexpr char kCoinRefreshKey[] = "RefreshMeCoins";
// With the slot's number: the task that was drawn for it.
inline constexpr char kSlotKey[] = "LoadPrefab";
// How many of the day's tasks were swapped.
inline constexpr char kSwapCountKey[] = "LoadPrefabSwaps";
inline constexpr char kClaimCountKey[] = "TotalDailyTaskCompleted";

// In the order of their slots, of which one may have none. Empty until today's are drawn, and when the store names a
// task that the game lacks.
std::vector<const DailyTaskTemplate*> TodaysTasks();
int SlotOf(const DailyTaskTemplate& task);
// Two devices that were played at once have each claimed some; of the records one stays.
void MarkClaimsOfOtherDevices();
// The rewards of the stored day's tasks that were reached and not claimed, for the reset that pays them.
std::vector<ItemAmountPair> TakeCompleted();
// Those of the stored day.
bool AreAllClaimed();
// In the step that marks that slot's task as claimed.
void NoteClaim(int slot, const ItemAmountPair& reward);
// In the step that pays for the day's one swap for coins.
void NoteSwap(const ItemAmountPair& price);
// Makes today's tasks, and no others, the active ones.
void Activate();
// In place of those that are stored, for the register.
void DrawForToday();
// Draws unless today has its tasks.
void CheckForTodaysTasks();
// Whether the slot's group has another task that can be finished.
bool CanReplace(int slot);
// Puts another task of the slot's group there; none when there is no other.
const DailyTaskTemplate* Replace(int slot);

}  // namespace DailyTaskDraw
