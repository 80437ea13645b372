#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/dailytasks/DailyTask.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"

// Holds the authored tasks for the whole process, and hands what the bridge hears to those of today.
class DailyTaskDataHandler final : public Component {
 public:
  static inline Ref<DailyTaskDataHandler> Instance;
  static void Describe(Description<DailyTaskDataHandler>& type);

  // Of any task, whatever its day.
  bool IsAnyRewardCalimable() const;

  void OnCreated() override;

  std::vector<DailyTaskTemplate> achievementTemplates;

 private:
  // Draws today's tasks if that is due, counts for them from now on, and marks the user panel's button when one can be
  // claimed.
  static void CheckForDailyTask();

  DailyTask counter;
};
