#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

struct DailyTaskTemplate;

// Draws the three tasks of the day, which means that it chooses them at random. They are kept in the store, so they
// count even if the player never opens the board.
namespace DailyTaskDraw {

inline constexpr int kSlots = 3;
inline constexpr char DayStringForDailyTask[] = "DayStringForDailyTask";
inline constexpr char kDateKey[] = "DateStringForDailyTask";
// This key exists until the player has swapped a task for coins, which is possible once a day.
inline constexpr char kCoinRefreshKey[] = "RefreshMeCoins";
// Followed by the slot's number, as in "LoadPrefab0". Holds the name of the slot's task.
inline constexpr char kSlotKey[] = "LoadPrefab";
// How many tasks the player has swapped today.
inline constexpr char kSwapCountKey[] = "LoadPrefabSwaps";
inline constexpr char kClaimCountKey[] = "TotalDailyTaskCompleted";

// Returns today's tasks in the order of their slots. There can be fewer than three, because a slot may be empty. The
// list is empty if today's tasks aren't drawn yet, or if the game no longer has one of them.
std::vector<const DailyTaskTemplate*> TodaysTasks();
int SlotOf(const DailyTaskTemplate& task);
// Marks the tasks that another device has claimed. Call this after a sync: the merge keeps only one device's record of
// the day, in which claims of the other may be missing.
void MarkClaimsOfOtherDevices();
// Returns the rewards of the stored day's tasks that are completed but not claimed, and marks them as claimed.
// `EventReset` pays them, for example when the day is over.
std::vector<ItemAmountPair> TakeCompleted();
// Whether all tasks of the stored day are claimed.
bool AreAllClaimed();
// Notes for the player's other devices that the slot's task is claimed. Call this together with
// `TaskData.Mark(Claimed)`.
void NoteClaim(int slot, const ItemAmountPair& reward);
// Notes for the player's other devices that today's swap for coins is paid. Call this together with the payment.
// `price` is negative.
void NoteSwap(const ItemAmountPair& price);
// Counts only for today's tasks from now on.
void Activate();
// Replaces the stored tasks and deletes their progress, without paying them. Only for the event's row and `EventReset`;
// others call `CheckForTodaysTasks`.
void DrawForToday();
// Draws today's tasks if that hasn't happened yet.
void CheckForTodaysTasks();
// Whether the slot's group has another task that the player can finish.
bool CanReplace(int slot);
// Replaces the slot's task by another one of its group, and returns the new task. Returns null if there is no other.
const DailyTaskTemplate* Replace(int slot);

}  // namespace DailyTaskDraw
