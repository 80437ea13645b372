/*
 * Turns reports of what the player did into progress on one task. PrepareParameters reads the
 * target, PreProcess adds the counter, TaskCallBack checks and counts each report, and
 * RefreshTaskState completes the task at the target. The counter and the state live in
 * ActiveTaskInfo, so that must be set before any of these run.
 */
#include "game/meta/quests/engine/MyTaskBase.h"

#include "engine/objects/Log.h"
#include "game/core/helpers/Utils.h"

namespace {

// Reads both the target of a task and the amount in a report. A missing number means 1, and so
// does an unreadable one, which is also logged.
int AmountIn(const TaskInput& input) {
  const std::string* const text = input.Find(ActiveTask::kTarget);
  if (!text) return 1;
  const std::optional<int> amount = ReadTaskNumber(*text);
  if (!amount) Log::Error("Task target must be integer ", *text);
  return amount.value_or(1);
}

}  // namespace

void MyTaskBase::PreProcess() {
  ActiveTaskInfo->AddTaskCounter(ActiveTask::kTarget, 0);
  // A target of 0 is reached at once, so such a task completes here.
  RefreshTaskState();
}

void MyTaskBase::PrepareParameters() {
  for (const auto& [key, value] : Info().TaskParameters) {
    // A key that is already present keeps its value. If the content repeats a key, the first one
    // counts, as in MyTask::Parameter.
    if (!parameters.contains(key)) parameters[key] = value;
  }
  TargetQuantity = AmountIn(parameters);
}

void MyTaskBase::TaskCallBack(const TaskInput* valueDict) {
  if (!valueDict) return;
  for (const auto& [key, value] : parameters) {
    // The report must contain each parameter with exactly the same text, including the "Duration"
    // of a timed task. A key that is missing from the report fails too, unless the parameter's
    // value is "Any". The target is left out because it is an amount, not a condition.
    if (key != ActiveTask::kTarget && value != "Any" && !CheckDictionaryWithLocalValue(valueDict, key, value)) return;
  }
  // With the counter at 2, a report of 3 gives 3 for a reach task and 5 for the others.
  if (IsReachTask()) {
    ActiveTaskInfo->SetTaskCounter(ActiveTask::kTarget, AmountIn(*valueDict));
  } else {
    ActiveTaskInfo->IncreaseTaskCounter(ActiveTask::kTarget, AmountIn(*valueDict));
  }
  RefreshTaskState();
}

void MyTaskBase::RefreshTaskState() {
  KeyValueStr_Int* const counter = ActiveTaskInfo->GetTaskCounter(ActiveTask::kTarget);
  if (!counter || counter->Value < TargetQuantity) return;
  // Cuts off what goes beyond the target, so 7 of 5 is stored as 5 and the progress doesn't exceed
  // 1.
  counter->Value = TargetQuantity;
  ActiveTaskInfo->State = TaskStateEnum::Completed;
}

std::optional<std::string> MyTaskBase::GetTargetText() const {
  const KeyValueStr_Int* const counter = ActiveTaskInfo->GetTaskCounter(ActiveTask::kTarget);
  return counter ? std::optional(Concat(counter->Value, " / ", TargetQuantity)) : std::nullopt;
}

std::vector<std::string> MyTaskBase::GetTranslationParameters() const {
  std::vector<std::string> texts;
  for (const auto& [key, value] : parameters) texts.insert(texts.end(), {key, value});
  return texts;
}

float MyTaskBase::GetTaskPercentage() const {
  const KeyValueStr_Int* const counter = ActiveTaskInfo->GetTaskCounter(ActiveTask::kTarget);
  // 2 of 5 gives 0.4. A target of 0 gives 0 instead of a division by zero.
  return counter && TargetQuantity != 0 ? float(counter->Value) / float(TargetQuantity) : 0;
}

bool MyTaskBase::CheckDictionaryWithLocalValue(const TaskInput* dict, std::string_view key, std::string_view value) {
  const std::string* const found = dict ? dict->Find(key) : nullptr;
  return found && *found == value;
}

float PayXStarWaitYMinute::SecondsOf(const MyTask& task) {
  float minutes = 0;
  // A missing parameter is read as an empty text, which fails to parse and is logged like a
  // malformed one. "1.5" gives 90 seconds.
  if (!Utils::TryGetFloatParse(task.Parameter(YParameterName).value_or(""), minutes)) {
    Log::Error("the timed task ", task.Id, " has no \"", YParameterName, "\"");
  }
  return minutes * 60;
}

void PayXStarWaitYMinute::PrepareParameters() {
  MyTaskBase::PrepareParameters();
  duration = SecondsOf(Info());
}
