#pragma once

#include <map>
#include <string>
#include <vector>

template <class T>
class Description;

// A task's cutscenes, by name or empty, and its share of the episode.
struct StoryTask {
  static void Describe(Description<StoryTask>& type);

  // When it becomes the next to do, and when it has been paid.
  std::string PreSceneId;
  std::string PostSceneId;
  // When its countdown starts, and when that is over.
  std::string TimeStartSceneId;
  std::string TimeUpSceneId;
  float Percentage = 10;
  int TaskId = 0;
};

// The collection "StoryTasks".
struct StoryTaskCollection {
  static void Describe(Description<StoryTaskCollection>& type);
  void AfterLoad() { OnAfterDeserialize(); }
  // Builds the look-ups.
  void OnAfterDeserialize();

  // One without scenes for a task that has no entry.
  StoryTask getStoryTaskByTaskId(int taskId) const;
  // For authors: logs the post-scenes of the tasks whose post-scene is called MyTaskID.
  void FindTaskByID() const;

  std::vector<StoryTask> StoryTasks;
  std::string MyTaskID;
  std::map<int, StoryTask> TaskToStoryTask;
};
