#pragma once

#include "game/core/helpers/KeyValueBase.h"
#include "game/meta/quests/engine/MyTask.h"

class ActiveQuestData;
struct KovrinTaskItemData;

// The numbers are stored in saved games.
NAMED_ENUM(TaskStateEnum, Invalid, InProgress, Completed, Accepted, InCountdown, CountdownFinish);

// A task of a quest that has started, with the player's progress.
struct ActiveTask {
  // The key of the counter that says how much of the task is done, and also of the parameter that says how much is
  // needed.
  static constexpr char kTarget[] = "Target";

  ActiveTask() = default;
  ActiveTask(MyTaskPtr task, std::weak_ptr<ActiveQuestData> owner);
  ActiveTask(const KovrinTaskItemData& saved, std::weak_ptr<ActiveQuestData> owner);
  KovrinTaskItemData ToRecord() const;

  bool IsRunning() const;
  bool IsCompleted() const { return State == TaskStateEnum::Completed || State == TaskStateEnum::Accepted; }
  bool IsEndedCompletely() const { return State == TaskStateEnum::Accepted; }
  bool CheckXML() const { return TaskId > 0; }
  // Returns the task's Order in the content, or 0 if the content no longer has this task.
  int Order() const { return TaskInfo ? TaskInfo->Order : 0; }
  std::string ToString() const;

  // Adds a second counter if the key already has one. The functions below only use the first counter of a key. They
  // change nothing if the key has no counter.
  void AddTaskCounter(std::string key, int value) { TaskCounters.emplace_back(std::move(key), value); }
  KeyValueStr_Int* GetTaskCounter(std::string_view key);
  bool HasTaskCounter(std::string_view key) { return GetTaskCounter(key); }
  void IncreaseTaskCounter(std::string_view key, int value);
  void SetTaskCounter(std::string_view key, int value);

  int TaskId = 0;
  std::vector<KeyValueStr_Int> TaskCounters;
  TaskStateEnum State = TaskStateEnum::InProgress;
  // The task's definition in the content. It isn't saved, but found by `TaskId` after loading.
  MyTaskPtr TaskInfo;
  std::weak_ptr<ActiveQuestData> activeObjective;
};
using ActiveTaskPtr = std::shared_ptr<ActiveTask>;

// Reads a whole number, for example 5 from " 5 ". Returns nothing if the text contains anything else, for example "5x".
std::optional<int> ReadTaskNumber(std::string_view text);
