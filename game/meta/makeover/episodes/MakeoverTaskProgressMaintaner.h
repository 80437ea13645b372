#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/MakeoverTaskProgressData.h"

class MyMapAreaAnimationsController;

// Writes what the saved look lacks of the quests that are done: after a cloud restore, or a kill in mid-scene.
class MakeoverTaskProgressMaintaner final : public Component {
 public:
  static void Describe(Description<MakeoverTaskProgressMaintaner>& type);
  static bool DataUpdateRequire(int taskId, int EpisodeId, const TaskChoiceData& taskChoiceDatas);

  // For the quests from the first number to the second. Quests are done in the player's order, and task by task, so
  // some of their tasks may still be open: `isDone` tells.
  void GenerateData(int startingTaskNo, int TaskNo, int episodeId, const std::function<bool(int)>& isDone = {});

  void SetSlotData(const MakeoverTaskProgressData& data);
  // What the player has picked stays; only columns that his record lacks come from the table.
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
