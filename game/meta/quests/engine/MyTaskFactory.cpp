/*
 * Finds the class of a task in two steps, from the type's id to its name and from the name to the
 * registered function, then hands out the object ready for use.
 */
#include "game/meta/quests/engine/MyTaskFactory.h"

#include "engine/objects/Log.h"
#include "game/meta/quests/engine/MyskTypeService.h"

std::shared_ptr<MyTaskBase> MyTaskFactory::CreateTask(const ActiveTaskPtr& activeTask) {
  const MyTaskType* const type = MyskTypeService::GetTaskType(activeTask->TaskInfo->Type);
  if (!type) {
    Log::Error("TaskFactory --> CreateTask error, TaskTypes not updated for id ", activeTask->TaskInfo->Type);
    return nullptr;
  }
  const auto make = taskTypesList.find(type->Name);
  if (make == taskTypesList.end()) {
    Log::Error(type->Name, "Not found");
    return nullptr;
  }
  std::shared_ptr<MyTaskBase> task = make->second();
  // Must come before PrepareParameters, which reads the task's content through this pointer.
  task->ActiveTaskInfo = activeTask;
  task->PrepareParameters();
  return task;
}
