#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"

// Counts the progress of the active tasks, which are today's.
namespace IncreaseDailyTaskProgress {

struct Progress {
  int shown = 0;
  int target = 0;
  float fraction = 0;
};

inline constexpr int UnlocketLevel = 20;
inline std::vector<DailyTaskSO::AchievementTaskData> ActiveTasks;
// Raised when a task has made progress.
inline Event<> OnProgress;

// Adds to the active tasks that ask for `taskType`. Each sub-task stops at its own target, and a completed task counts
// no more.
void DailyTaskProgress(DailyTaskType taskType, int AmountToIncrease);
void FillActiveTasks(const DailyTaskSO::AchievementTaskData& data);
// Stops counting for the task, and deletes its progress and marks.
void RemoveFromActiveTask(const DailyTaskSO::AchievementTaskData& data);
void ResetActiveTask();
bool IsTaskRunning(DailyTaskType taskType);
// Returns the progress of all sub-tasks together. It is full if the task is marked as completed or claimed.
Progress GetcalculatedTaskProgress(const DailyTaskSO::AchievementTaskData& taskData);
// Whether one of today's tasks is completed but not claimed.
bool CanClaimReward();

}  // namespace IncreaseDailyTaskProgress
