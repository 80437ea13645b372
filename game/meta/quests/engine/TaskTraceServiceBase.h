#pragma once

#include "game/meta/quests/engine/MyTaskBase.h"

class I_TaskTracerMember {
 public:
  virtual ~I_TaskTracerMember() = default;
  virtual void DataInputForActiveTask(TaskTypesEnum taskType, const TaskInput& taskParameters) = 0;
};

// Features report here what the player has done, for the running tasks of one type.
class TaskTraceServiceBase : public Tracked {
 public:
  void SubscribeForTaskTraceEvents(Ref<I_TaskTracerMember> listener);
  // Keys and values in turn; a last key without a value is left out.
  void DataInputForActiveTask(TaskTypesEnum taskType, const std::vector<std::string>& taskParameters);

 private:
  std::vector<Ref<I_TaskTracerMember>> _traceListeners;
  TaskInput paramDict;
};
