#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"

#include <algorithm>

#include "engine/time/DateTime.h"
#include "game/core/items/AllEvents.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"

namespace {

LiveEvent::Standing DayOfTasksStanding(const EventEntries& stored) {
  using Task = DailyTaskSO::AchievementTaskData;
  const auto countMarks = [&](std::string_view mark) {
    return std::ranges::count(stored.texts, mark, [](const auto& entry) { return entry.second; });
  };
  int64_t progress = 0;
  for (const auto& [key, number] : stored.numbers) {
    if (key.starts_with(DBKeys::DailyTaskPrefix)) progress += number;
  }
  const DateTime day = DateTime::Parse(stored.Text(DailyTaskDraw::kDateKey)).value_or(DateTime::Min());
  // If two devices have different tasks today, the one with more swaps keeps them, because swaps are paid for. What the
  // other one has claimed stays claimed, and what it has completed is paid.
  return {
      day,
      {stored.Number(DailyTaskDraw::kSwapCountKey), countMarks(Task::Claimed), countMarks(Task::Completed), progress}};
}

}  // namespace

const LiveEvents::Row kDailyTasks({.id = AllEvents::Daily_Quest,
                                   .claimReached = &DailyTaskDraw::TakeCompleted,
                                   .isWon = &DailyTaskDraw::AreAllClaimed,
                                   .service = "dailytasks/tasks",
                                   .keyPrefixes = {DailyTaskDraw::kSlotKey, DailyTaskDraw::kClaimCountKey,
                                                   DailyTaskDraw::kCoinRefreshKey, DBKeys::DailyTaskPrefix},
                                   .calendar = {&Payouts::Round::Today, DailyTaskDraw::kDateKey,
                                                &DailyTaskDraw::DrawForToday},
                                   .standing = &DayOfTasksStanding,
                                   .reload =
                                       [] {
                                         DailyTaskDraw::MarkClaimsOfOtherDevices();
                                         DailyTaskDraw::Activate();
                                       },
                                   .hasClaim = IncreaseDailyTaskProgress::CanClaimReward});

namespace IncreaseDailyTaskProgress {

namespace {

using Task = DailyTaskSO::AchievementTaskData;

bool IsMarked(const Task& task) { return task.HasMark(Task::Completed) || task.HasMark(Task::Claimed); }

const DailyTaskSO::MultiDailyTask* SubTaskOf(const Task& task, DailyTaskType kind) {
  const auto found = std::ranges::find(task.MultiTaskType, kind, &DailyTaskSO::MultiDailyTask::taskType);
  return found == task.MultiTaskType.end() ? nullptr : &*found;
}

}  // namespace

void DailyTaskProgress(DailyTaskType taskType, int AmountToIncrease) {
  // This runs for every cleared candy, so look into the store last.
  if (AmountToIncrease <= 0 || !IsTaskRunning(taskType) || SPrefs::GetInt(DBKeys::Level) < UnlocketLevel) return;
  bool hasCounted = false;
  bool hasReachedTarget = false;
  for (const Task& task : ActiveTasks) {
    const DailyTaskSO::MultiDailyTask* const subTask = SubTaskOf(task, taskType);
    if (!subTask || IsMarked(task)) continue;
    const std::string key = task.KeyOf(*subTask);
    const int progress = std::max(SPrefs::GetInt(key), 0);
    const int missing = subTask->TargetValue - progress;
    if (missing <= 0) continue;
    SPrefs::SetInt(key, progress + std::min(AmountToIncrease, missing));
    hasCounted = true;
    hasReachedTarget |= AmountToIncrease >= missing;
  }
  if (hasCounted) OnProgress.Raise();
  if (hasReachedTarget) ExclamationIconManager::TellOfNew(AllEvents::Daily_Quest);
}

void FillActiveTasks(const Task& data) {
  if (std::ranges::find(ActiveTasks, data.TaskID, &Task::TaskID) == ActiveTasks.end()) ActiveTasks.push_back(data);
}

void RemoveFromActiveTask(const Task& data) {
  data.DeleteKeys();
  std::erase_if(ActiveTasks, [id = data.TaskID](const Task& task) { return task.TaskID == id; });
}

void ResetActiveTask() { ActiveTasks.clear(); }

bool IsTaskRunning(DailyTaskType taskType) {
  return std::ranges::any_of(ActiveTasks, [&](const Task& task) { return SubTaskOf(task, taskType) != nullptr; });
}

Progress GetcalculatedTaskProgress(const Task& taskData) {
  Progress sum;
  for (const DailyTaskSO::MultiDailyTask& subTask : taskData.MultiTaskType) {
    const int target = std::max(subTask.TargetValue, 0);
    sum.shown += std::clamp(SPrefs::GetInt(taskData.KeyOf(subTask)), 0, target);
    sum.target += target;
  }
  if (IsMarked(taskData)) sum.shown = sum.target;
  sum.fraction = sum.target > 0 ? float(sum.shown) / float(sum.target) : 1;
  return sum;
}

bool CanClaimReward() {
  return std::ranges::any_of(DailyTaskDraw::TodaysTasks(), [](const DailyTaskTemplate* task) {
    return !task->TaskData.HasMark(Task::Claimed) && GetcalculatedTaskProgress(task->TaskData).fraction >= 1;
  });
}

}  // namespace IncreaseDailyTaskProgress
