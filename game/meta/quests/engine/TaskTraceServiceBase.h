#pragma once

#include "game/meta/quests/engine/MyTaskBase.h"

class I_TaskTracerMember {
 public:
  virtual ~I_TaskTracerMember() = default;
  virtual void DataInputForActiveTask(TaskTypesEnum taskType, const TaskInput& taskParameters) = 0;
};

// Tells tasks what the player has done, so that they can count it.
class TaskTraceServiceBase : public Tracked {
 public:
  void SubscribeForTaskTraceEvents(Ref<I_TaskTracerMember> listener);
  // Reaches all running tasks of this type. `taskParameters` has each key followed by its value. A last key without a
  // value is ignored.
  void DataInputForActiveTask(TaskTypesEnum taskType, const std::vector<std::string>& taskParameters);

 private:
  std::vector<Ref<I_TaskTracerMember>> _traceListeners;
  TaskInput paramDict;
};
