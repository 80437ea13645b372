#pragma once

#include <map>
#include <string>
#include <vector>

template <class T>
class Description;

// The names of the cutscenes that belong to a task, and the task's share of its episode. A name is empty if there is no
// such scene.
struct StoryTask {
  static void Describe(Description<StoryTask>& type);

  // Plays when this task becomes the player's next one.
  std::string PreSceneId;
  // Plays when this task is paid. For a timed task: when its countdown is over and the player presses "Do!".
  std::string PostSceneId;
  // Plays when the countdown of a timed task starts.
  std::string TimeStartSceneId;
  // Plays when that countdown is over.
  std::string TimeUpSceneId;
  // The task's share of its episode, in per cent.
  float Percentage = 10;
  int TaskId = 0;
};

// The scenes and shares of all tasks. Loaded from the collection "StoryTasks"; see Lookup::Collection.
struct StoryTaskCollection {
  static void Describe(Description<StoryTaskCollection>& type);
  void AfterLoad() { OnAfterDeserialize(); }
  // Fills `TaskToStoryTask`.
  void OnAfterDeserialize();

  // If the task has no entry, returns one without scenes.
  StoryTask getStoryTaskByTaskId(int taskId) const;
  // For developers. Logs `MyTaskID` once for each task that has it as its PostSceneId.
  void FindTaskByID() const;

  std::vector<StoryTask> StoryTasks;
  std::string MyTaskID;
  std::map<int, StoryTask> TaskToStoryTask;
};
