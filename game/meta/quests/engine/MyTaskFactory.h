#pragma once

#include <functional>
#include <map>

#include "game/meta/quests/engine/MyTaskBase.h"

// Makes the object of a task in play, of the class that is registered under the name of its type.
class MyTaskFactory {
 public:
  template <std::derived_from<MyTaskBase> Class>
  static void RegisterTaskType(const std::string& name) {
    taskTypesList[name] = [] { return std::make_shared<Class>(); };
  }
  // None, and an error in the log, for an unknown type.
  static std::shared_ptr<MyTaskBase> CreateTask(const ActiveTaskPtr& activeTask);

 private:
  static inline std::map<std::string, std::function<std::shared_ptr<MyTaskBase>()>> taskTypesList;
};
