#pragma once

#include "game/core/helpers/KeyValueBase.h"
#include "game/meta/quests/engine/MyTask.h"

class ActiveQuestData;
struct KovrinTaskItemData;

// The numbers are saved.
NAMED_ENUM(TaskStateEnum, Invalid, InProgress, Completed, Accepted, InCountdown, CountdownFinish);

// A task in play.
struct ActiveTask {
  // The counter of how much of the task is done, and the parameter that says how much it needs.
  static constexpr char kTarget[] = "Target";

  ActiveTask() = default;
  ActiveTask(MyTaskPtr task, std::weak_ptr<ActiveQuestData> owner);
  ActiveTask(const KovrinTaskItemData& saved, std::weak_ptr<ActiveQuestData> owner);
  KovrinTaskItemData ToRecord() const;

  bool IsRunning() const;
  bool IsCompleted() const { return State == TaskStateEnum::Completed || State == TaskStateEnum::Accepted; }
  bool IsEndedCompletely() const { return State == TaskStateEnum::Accepted; }
  bool CheckXML() const { return TaskId > 0; }
  // Of the authored task; 0 without one.
  int Order() const { return TaskInfo ? TaskInfo->Order : 0; }
  std::string ToString() const;

  // Adds a counter also when the key has one already. The operations below work on the first, and do nothing without
  // one.
  void AddTaskCounter(std::string key, int value) { TaskCounters.emplace_back(std::move(key), value); }
  KeyValueStr_Int* GetTaskCounter(std::string_view key);
  bool HasTaskCounter(std::string_view key) { return GetTaskCounter(key); }
  void IncreaseTaskCounter(std::string_view key, int value);
  void SetTaskCounter(std::string_view key, int value);

  int TaskId = 0;
  std::vector<KeyValueStr_Int> TaskCounters;
  TaskStateEnum State = TaskStateEnum::InProgress;
  // Not saved: found again by its id.
  MyTaskPtr TaskInfo;
  std::weak_ptr<ActiveQuestData> activeObjective;
};
using ActiveTaskPtr = std::shared_ptr<ActiveTask>;

// Nothing but a whole number, perhaps between blanks.
std::optional<int> ReadTaskNumber(std::string_view text);
