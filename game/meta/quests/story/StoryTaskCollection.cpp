/*
 * Keeps the story scenes of tasks in two forms: the list as it was loaded, and a map by task id
 * for quick lookups. OnAfterDeserialize builds the map from the list, so it must have run before
 * getStoryTaskByTaskId can find an entry.
 */
#include "game/meta/quests/story/StoryTaskCollection.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"

CHECK_CONTENT("collections/StoryTasks", StoryTaskCollection);

void StoryTask::Describe(Description<StoryTask>& type) {
  type.Field("PreSceneId", &StoryTask::PreSceneId)
      .Field("PostSceneId", &StoryTask::PostSceneId)
      .Field("TimeStartSceneId", &StoryTask::TimeStartSceneId)
      .Field("TimeUpSceneId", &StoryTask::TimeUpSceneId)
      .Field("Percentage", &StoryTask::Percentage)
      .Field("TaskId", &StoryTask::TaskId);
}

void StoryTaskCollection::Describe(Description<StoryTaskCollection>& type) {
  type.Field("StoryTasks", &StoryTaskCollection::StoryTasks).Field("MyTaskID", &StoryTaskCollection::MyTaskID);
}

void StoryTaskCollection::OnAfterDeserialize() {
  // The map holds copies. If two entries have the same TaskId, the later one in the list wins.
  for (const StoryTask& task : StoryTasks) TaskToStoryTask[task.TaskId] = task;
}

StoryTask StoryTaskCollection::getStoryTaskByTaskId(int taskId) const {
  const auto found = TaskToStoryTask.find(taskId);
  // The entry for an unknown task still has the default Percentage of 10, not 0.
  return found == TaskToStoryTask.end() ? StoryTask() : found->second;
}

void StoryTaskCollection::FindTaskByID() const {
  for (const StoryTask& task : StoryTasks) {
    if (task.PostSceneId == MyTaskID) Log::Error(getStoryTaskByTaskId(task.TaskId).PostSceneId);
  }
}
