#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/ports/Port.h"

enum class WatchAdTypes;
struct ItemAmountPair;

// The analytics of the story's tasks.
class TaskReportPort : public Port<TaskReportPort, PortIs::Awaited> {
 public:
  // The code of the task that is being played, "C03_T0012", and how often it has been tried.
  static inline std::string TaskId;
  static inline int TaskIteration = 0;

  // The event "Task", with its parameters in their order.
  virtual void TaskEvent(const std::vector<std::pair<std::string, std::string>>& /*parameters*/) {}
  virtual void WriteAreaData(int /*area*/) {}
  virtual void Event_TaskStart(std::string_view /*taskName*/, std::string_view /*taskId*/) {}
  virtual void Event_TaskEnd(std::string_view /*taskName*/, std::string_view /*taskId*/) {}
  virtual void OnTaskCompleteEvent(int /*taskId*/) {}
  virtual void OnUniqueTaskCompleteEvent(int /*count*/) {}
  // An ad of the task list has paid out.
  virtual void AddRegistryOfWatchAdSucess(WatchAdTypes /*kind*/, const std::vector<ItemAmountPair>& /*rewards*/) {}
};
