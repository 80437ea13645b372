#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/MakeoverTaskProgressData.h"

class MyMapAreaAnimationsController;

// Repairs the saved look of an episode: adds everything that finished tasks must have changed there. Something can be
// missing after a cloud restore, or if the game was killed during a cutscene.
class MakeoverTaskProgressMaintaner final : public Component {
 public:
  static void Describe(Description<MakeoverTaskProgressMaintaner>& type);
  static bool DataUpdateRequire(int taskId, int EpisodeId, const TaskChoiceData& taskChoiceDatas);

  // Checks the tasks of the quests with ids from `startingTaskNo` to `TaskNo`. Players choose the order of tasks
  // themselves, so `isDone` must tell whether the task with a given id is done. Without `isDone`, all tasks count as
  // done.
  void GenerateData(int startingTaskNo, int TaskNo, int episodeId, const std::function<bool(int)>& isDone = {});

  void SetSlotData(const MakeoverTaskProgressData& data);
  // Keeps the options that the player has picked. Only opens columns that the saved choice lacks.
  void SetChoiceData(int episodeId, const MakeoverTaskProgressData& data);
  void SetIdleData(const MakeoverTaskProgressData& data);
  void SetMapData(const MakeoverTaskProgressData& data);

  MakeoverTaskProgressDataSO makeoverTaskProgressDataSO;
  Ref<MyMapAreaAnimationsController> AreaAnimationsController;

 private:
  void Apply(int episodeId, const MakeoverTaskProgressData& data);

  bool isSlotDataChange = false;
  bool isMapDataChange = false;
  bool isAreaLoaded = false;
};
