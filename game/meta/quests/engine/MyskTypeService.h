#pragma once

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/quests/engine/MyTask.h"
#include "game/meta/quests/engine/QuestTypes.h"

// Loads the types of tasks. GetTaskType returns null for an unknown type, and before this service has started.
class MyskTypeService final : public InjectedBaseManager<MyskTypeService> {
 public:
  static const MyTaskType* GetTaskType(int id) { return taskTypes->FindTaskByTaskType(id); }
  static const MyTaskType* GetTaskType(std::string_view taskTypeName) {
    return taskTypes->FindTaskByName(taskTypeName);
  }
  static const MyTaskType* GetTaskType(TaskTypesEnum taskType) { return GetTaskType(EnumName(taskType)); }

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  static inline std::shared_ptr<TaskTypeList> taskTypes = std::make_shared<TaskTypeList>();
};
