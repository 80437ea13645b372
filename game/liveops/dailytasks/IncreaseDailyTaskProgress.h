#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"

// The progress of the tasks that are counted just now.
namespace IncreaseDailyTaskProgress {

struct Progress {
  int shown = 0;
  int target = 0;
  float fraction = 0;
};

inline constexpr int UnlocketLevel = 20;
inline std::vector<DailyTaskSO::AchievementTaskData> ActiveTasks;
// A count has been stored.
inline Event<> OnProgress;

// Each sub-task stops at its own target; a task that is complete or claimed counts no more.
void DailyTaskProgress(DailyTaskType taskType, int AmountToIncrease);
void FillActiveTasks(const DailyTaskSO::AchievementTaskData& data);
// The task's progress and its marks go too.
void RemoveFromActiveTask(const DailyTaskSO::AchievementTaskData& data);
void ResetActiveTask();
bool IsTaskRunning(DailyTaskType taskType);
// Over all sub-tasks; full for a task that bears a mark.
Progress GetcalculatedTaskProgress(const DailyTaskSO::AchievementTaskData& taskData);
// One of today's tasks is complete and not claimed.
bool CanClaimReward();

}  // namespace IncreaseDailyTaskProgress
