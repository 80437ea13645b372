#pragma once

#include <map>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

struct StarData {
  static void Describe(Description<StarData>& type);

  int taskId = 0;
  int starCount = 0;
};

// { "data": [ { "TID": 7, "Star": 2 } ] }
struct TaskStarData {
  static void Describe(Description<TaskStarData>& type);

  std::vector<StarData> data;
};

// Holds the remote table of star prices, which replace the authored ones; see MyTask::TaskPrice.
class TaskStarHandler final : public Component {
 public:
  static inline Ref<TaskStarHandler> instance;

  static void Describe(Description<TaskStarHandler>& type);
  void OnCreated() override;

  // A table that cannot be read, or names a task twice, leaves the former one in place and does not call back.
  void ReadDataFromString(std::string_view remoteValue, const Callback<>& onReadCompleteAction = {});
  // Whether the table names the task, and its stars.
  std::pair<bool, int> GetTaskStarData(int taskId) const;
  bool IsDataLoaded() const { return isStarDataLoaded; }

  bool useServerStar = true;

 private:
  bool _LoadDataFromStrig(std::string_view remoteValue);

  std::map<int, int> TaskStarCountPair;
  bool isStarDataLoaded = false;
};
