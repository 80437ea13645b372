/*
 * Turns a flat list of keys and values into a dictionary and hands it to each listener once.
 */
#include "game/meta/quests/engine/TaskTraceServiceBase.h"

void TaskTraceServiceBase::SubscribeForTaskTraceEvents(Ref<I_TaskTracerMember> listener) {
  const auto isSame = [&](const Ref<I_TaskTracerMember>& known) { return known.Get() == listener.Get(); };
  if (std::ranges::none_of(_traceListeners, isSame)) _traceListeners.push_back(listener);
}

void TaskTraceServiceBase::DataInputForActiveTask(TaskTypesEnum taskType,
                                                  const std::vector<std::string>& taskParameters) {
  paramDict.clear();
  // {"a", "1", "b"} gives only a = 1. If a key comes twice, its later value wins.
  for (size_t i = 0; i + 1 < taskParameters.size(); i += 2) paramDict[taskParameters[i]] = taskParameters[i + 1];
  // Loops over a copy, so a listener may subscribe others during the call.
  for (const Ref<I_TaskTracerMember>& listener : std::vector(_traceListeners)) {
    if (listener) listener->DataInputForActiveTask(taskType, paramDict);
  }
}
