#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/meta/mansion/maptasks/IAreaAnimPlayble.h"

// Map tasks that change together. The saved state of the first one counts for all.
class MyAreaTaskGroup final : public Component, public IAreaAnimPlayble {
 public:
  static void Describe(Description<MyAreaTaskGroup>& type);

  // Changes all members to the state after the saved one; `stateIndex` is ignored. Calls `isPlaySuccess` once for each
  // member.
  void PlayAnimation(int stateIndex, Callback<bool> isPlaySuccess, bool Save) override;
  MyMapTask* GetTask() override;
  const std::vector<Ref<MyMapTask>>& GetAllTask() const { return TaskGroup; }

  void PlayGiven(int index) override;
  void PlayTempAnimation(int index);
  void GenerateTempStateOnDemand(int index, bool ForAnimation);
  void ClearRunningAnimation();

  std::vector<Ref<MyMapTask>> TaskGroup;
};
