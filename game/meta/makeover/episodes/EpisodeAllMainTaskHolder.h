#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ordered.h"
#include "game/meta/makeover/episodes/MainTask.h"

// A task's id and its place in the episode's list, in the order of that list.
using TaskIndex = OrderedMap<int, int>;

// The main tasks of an episode. A look-up that finds nothing gives none.
class EpisodeAllMainTaskHolder final : public Component {
 public:
  static void Describe(Description<EpisodeAllMainTaskHolder>& type);

  // Makes the three indexes; of two tasks of one kind and id the first counts.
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

  // Only those in which there is something to choose.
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
