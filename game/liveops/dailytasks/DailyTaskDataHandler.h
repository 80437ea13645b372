#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/dailytasks/DailyTask.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"

// Holds all tasks that the game has, as long as the process runs. Listens to `BridgeSignals`, and counts what the
// player does for today's tasks.
class DailyTaskDataHandler final : public Component {
 public:
  static inline Ref<DailyTaskDataHandler> Instance;
  static void Describe(Description<DailyTaskDataHandler>& type);

  // Whether any task is completed but not claimed, even if it isn't one of today's.
  bool IsAnyRewardCalimable() const;

  void OnCreated() override;

  std::vector<DailyTaskTemplate> achievementTemplates;

 private:
  // Draws today's tasks if that hasn't happened yet, and counts for them from now on. If a reward can be claimed, marks
  // the button of the daily tasks in the user panel.
  static void CheckForDailyTask();

  DailyTask counter;
};
