#pragma once

#include <map>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

struct StarData {
  static void Describe(Description<StarData>& type);

  int taskId = 0;
  int starCount = 0;
};

// The prices in stars, as the remote configuration sends them: { "data": [ { "TID": 7, "Star": 2 } ] }
struct TaskStarData {
  static void Describe(Description<TaskStarData>& type);

  std::vector<StarData> data;
};

// Holds the prices in stars that the remote configuration has sent. They replace the prices in the content; see
// MyTask::TaskPrice.
class TaskStarHandler final : public Component {
 public:
  static inline Ref<TaskStarHandler> instance;

  static void Describe(Description<TaskStarHandler>& type);
  void OnCreated() override;

  // Replaces the prices by those in the text. If the text has a fault, for example if it names a task twice, the old
  // prices stay, and `onReadCompleteAction` isn't called.
  void ReadDataFromString(std::string_view remoteValue, const Callback<>& onReadCompleteAction = {});
  // The first value says whether the remote configuration has a price for this task, and the second is that price.
  std::pair<bool, int> GetTaskStarData(int taskId) const;
  bool IsDataLoaded() const { return isStarDataLoaded; }

  bool useServerStar = true;

 private:
  bool _LoadDataFromStrig(std::string_view remoteValue);

  std::map<int, int> TaskStarCountPair;
  bool isStarDataLoaded = false;
};
