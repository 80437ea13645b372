/*
 * Converts a task's progress to and from its saved form and changes its counters. Counters are
 * numbers here but text in the save, so loading goes through ReadTaskNumber. A task made from a
 * save has no TaskInfo, only the TaskId by which it is found later.
 */
#include "game/meta/quests/engine/ActiveTask.h"

#include <charconv>

#include "engine/objects/Log.h"
#include "game/core/records/KovrinQuestsData.h"

std::optional<int> ReadTaskNumber(std::string_view text) {
  text = Strings::Trim(text);
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Reading must succeed and reach the end of the text: "5x" stops at the x, an empty text has no
  // number, and 99999999999 doesn't fit an int.
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// `task` must not be null. TaskId is declared before TaskInfo, so it is read before `task` is
// moved away.
ActiveTask::ActiveTask(MyTaskPtr task, std::weak_ptr<ActiveQuestData> owner)
    : TaskId(task->Id), TaskInfo(std::move(task)), activeObjective(std::move(owner)) {}

ActiveTask::ActiveTask(const KovrinTaskItemData& saved, std::weak_ptr<ActiveQuestData> owner)
    : TaskId(saved.TaskId), State(TaskStateEnum(saved.TaskState)), activeObjective(std::move(owner)) {
  for (const KovrinTaskCounterData& counter : saved.TaskCounters) {
    Log::Info("<color=cyan>ActiveTask Id[", TaskId, "] :: (", counter.Key, " , ", counter.Value, ") </color>");
    AddTaskCounter(counter.Key, ReadTaskNumber(counter.Value).value_or(0));
  }
}

KovrinTaskItemData ActiveTask::ToRecord() const {
  std::vector<KovrinTaskCounterData> counters;
  for (const KeyValueStr_Int& counter : TaskCounters) counters.emplace_back(counter.Key, Concat(counter.Value));
  return {TaskId, int(State), 0, std::move(counters)};
}

bool ActiveTask::IsRunning() const {
  using enum TaskStateEnum;
  return State == InProgress || State == InCountdown || State == CountdownFinish;
}

std::string ActiveTask::ToString() const { return Concat("ActiveTask ", TaskId); }

// The pointer leads into the vector, so don't keep it across AddTaskCounter, which may move the
// items.
KeyValueStr_Int* ActiveTask::GetTaskCounter(std::string_view key) {
  const auto found = std::ranges::find(TaskCounters, key, &KeyValueStr_Int::Key);
  return found == TaskCounters.end() ? nullptr : &*found;
}

void ActiveTask::IncreaseTaskCounter(std::string_view key, int value) {
  if (KeyValueStr_Int* const counter = GetTaskCounter(key)) counter->Value += value;
}

void ActiveTask::SetTaskCounter(std::string_view key, int value) {
  if (KeyValueStr_Int* const counter = GetTaskCounter(key)) counter->Value = value;
}
