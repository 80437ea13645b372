/*
 * Groups the tasks of an episode by kind, and finds them by id or position. FillData builds one
 * index for each kind, and functions for a single kind find nothing until it has run. The indexes
 * hold positions in AllMainTasks, so FillData must run again after tasks are added, removed or
 * reordered. Returned task pointers lead into that list too, and are valid only until it changes.
 */
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"

#include <functional>

#include "game/meta/makeover/episodes/CollectionExtensions.h"

REGISTER(EpisodeAllMainTaskHolder);

void EpisodeAllMainTaskHolder::Describe(Description<EpisodeAllMainTaskHolder>& type) {
  type.Field("AllMainTasks", &EpisodeAllMainTaskHolder::AllMainTasks);
}

void EpisodeAllMainTaskHolder::FillData() {
  const auto tasksOf = [this](MakeoverTaskType kind) {
    TaskIndex tasks;
    for (int index = 0; index < int(AllMainTasks.size()); ++index) {
      const MainTask& task = AllMainTasks[index];
      // If the ids 10, 11 and 12 belong to a Saloon, a DressUp and a Saloon task in this order,
      // the Saloon index becomes 10 -> 0, 12 -> 2.
      if (task.makeoverTaskType == kind && !tasks.contains(task.MainTaskID)) tasks[task.MainTaskID] = index;
    }
    return tasks;
  };
  AllCharacterSaloonTasks = tasksOf(MakeoverTaskType::Saloon);
  AllCharacterDressupTasks = tasksOf(MakeoverTaskType::DressUp);
  AllDecorationTasks = tasksOf(MakeoverTaskType::Decoration);
  IsDataReady = true;
}

const MainTask* EpisodeAllMainTaskHolder::GetMainTaskByID(int id) const {
  // Searches all kinds together. If two kinds share an id, the task that comes first in the list
  // is returned.
  return CollectionExtensions::Find(AllMainTasks, [id](const MainTask& task) { return task.MainTaskID == id; });
}

const MainTask* EpisodeAllMainTaskHolder::GetMainTaskByIndex(int index) const {
  return index >= 0 && index < int(AllMainTasks.size()) ? &AllMainTasks[index] : nullptr;
}

const MainTask* EpisodeAllMainTaskHolder::TaskIn(const TaskIndex& tasks, int id) const {
  const int* const index = tasks.Find(id);
  return index ? GetMainTaskByIndex(*index) : nullptr;
}

template <class Test>
TaskIndex EpisodeAllMainTaskHolder::Select(const TaskIndex& tasks, Test test) const {
  TaskIndex selected;
  for (const auto& [id, index] : tasks) {
    // std::invoke accepts a member function such as IsGuestChoice as well as a lambda. Unlike in
    // TaskIn, the position isn't checked, so it must still fit the list.
    if (std::invoke(test, AllMainTasks[index])) selected[id] = index;
  }
  return selected;
}

TaskIndex EpisodeAllMainTaskHolder::GetChoiceSelectionCharacterSaloonTask() const {
  return Select(AllCharacterSaloonTasks, &MainTask::IsGuestChoice);
}

TaskIndex EpisodeAllMainTaskHolder::GetChoiceSelectionCharacterDressUpTask() const {
  return Select(AllCharacterDressupTasks, &MainTask::IsGuestChoice);
}

TaskIndex EpisodeAllMainTaskHolder::GetChoiceSelectionDecorationTask() const {
  return Select(AllDecorationTasks, [](const MainTask& task) { return !task.MapObjectTask.AllTaskChoices.empty(); });
}
