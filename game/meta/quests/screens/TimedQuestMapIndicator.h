#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/meta/quests/engine/ActiveTask.h"

class MansionProvider;
class QuestTaskController;

// Floats over the thing that a timed task works on. A press opens the countdown, or the task list once it is over. Its
// template is "TimedQuestMapIndicator".
class TimedQuestMapIndicator final : public Component, public PointerTarget {
 public:
  static void Describe(Description<TimedQuestMapIndicator>& type);

  void SetTask(ActiveTaskPtr activeTask);
  void Refresh();
  void OnStart() override;
  void OnUpdate() override;
  void OnClicked(const Touch& touch) override;

 private:
  void OnTimedTaskComplete(int taskId);

  Ref<QuestTaskController> _extendedQuestManager;
  Ref<MansionProvider> mansion;
  Ref<GameObject> Countdown;
  Ref<GameObject> Completed;
  ActiveTaskPtr _activeTask;
  bool canUseRoom = true;
};
