#pragma once

#include <functional>
#include <map>

#include "game/meta/quests/engine/MyTaskBase.h"

// Creates the MyTaskBase object of a task. Its class is the one that is registered under the name of the task's type.
class MyTaskFactory {
 public:
  template <std::derived_from<MyTaskBase> Class>
  static void RegisterTaskType(const std::string& name) {
    taskTypesList[name] = [] { return std::make_shared<Class>(); };
  }
  // Returns null and logs an error if the task's type is unknown.
  static std::shared_ptr<MyTaskBase> CreateTask(const ActiveTaskPtr& activeTask);

 private:
  static inline std::map<std::string, std::function<std::shared_ptr<MyTaskBase>()>> taskTypesList;
};
