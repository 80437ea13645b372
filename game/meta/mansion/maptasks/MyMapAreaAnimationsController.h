#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ordered.h"
#include "game/meta/mansion/maptasks/IAreaAnimPlayble.h"

class MyAreaTaskGroup;
class MyTaskDataSaveForArea;

// Belongs on the root of an area. Finds the area's map tasks and groups by the id of their main task. If an id appears
// twice in `Area_Tasks`, the first entry counts.
class MyMapAreaAnimationsController final : public Component {
 public:
  static void Describe(Description<MyMapAreaAnimationsController>& type);

  MyTaskDataSaveForArea* GetSaveSystem() const;

  void OnStart() override;

  std::vector<AreaTasks> Area_Tasks;
  OrderedMap<int, Ref<MyAreaTaskGroup>> AreaAnimInfo;
  OrderedMap<int, Ref<MyMapTask>> AreaTaskInfo;
};
