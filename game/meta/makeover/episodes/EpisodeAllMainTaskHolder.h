#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ordered.h"
#include "game/meta/makeover/episodes/MainTask.h"

// Maps the id of a task to its index in `AllMainTasks`. The entries have the same order as that list.
using TaskIndex = OrderedMap<int, int>;

// Holds the main tasks of an episode. Functions that look up a task return null if it doesn't exist.
class EpisodeAllMainTaskHolder final : public Component {
 public:
  static void Describe(Description<EpisodeAllMainTaskHolder>& type);

  // Sorts the tasks into salon, dressing room and room. If two tasks there have the same id, only the first is used.
  void FillData();

  const std::vector<MainTask>& GetAllMainTask() const { return AllMainTasks; }
  const MainTask* GetMainTaskByID(int id) const;
  const MainTask* GetMainTaskByIndex(int index) const;

  const TaskIndex& GetAllCharacterSaloonTask() const { return AllCharacterSaloonTasks; }
  const TaskIndex& GetAllCharacterDressUpTask() const { return AllCharacterDressupTasks; }
  const TaskIndex& GetAllDecorationTask() const { return AllDecorationTasks; }
  int GetTotalCharacterSaloonTaskCount() const { return int(AllCharacterSaloonTasks.size()); }
  int GetTotalCharacterDressUpTaskCount() const { return int(AllCharacterDressupTasks.size()); }
  int GetTotalDecorationTaskCount() const { return int(AllDecorationTasks.size()); }
  const MainTask* GetCharacterSaloonTaskByID(int id) const { return TaskIn(AllCharacterSaloonTasks, id); }
  const MainTask* GetCharacterDressUpTaskByID(int id) const { return TaskIn(AllCharacterDressupTasks, id); }
  const MainTask* GetDecorationTaskByID(int id) const { return TaskIn(AllDecorationTasks, id); }

  // These three leave out tasks in which the player has nothing to choose.
  TaskIndex GetChoiceSelectionCharacterSaloonTask() const;
  TaskIndex GetChoiceSelectionCharacterDressUpTask() const;
  TaskIndex GetChoiceSelectionDecorationTask() const;

  std::vector<MainTask> AllMainTasks;
  bool IsDataReady = false;

 private:
  const MainTask* TaskIn(const TaskIndex& tasks, int id) const;
  template <class Test>
  TaskIndex Select(const TaskIndex& tasks, Test test) const;

  TaskIndex AllCharacterSaloonTasks;
  TaskIndex AllCharacterDressupTasks;
  TaskIndex AllDecorationTasks;
};
