#pragma once

#include "engine/objects/Component.h"
#include "game/meta/quests/engine/ActiveTask.h"

class QuestTaskController;

// Floats over the thing that a timed task works on. Its template is "TimedQuestMapIndicator".
class TimedQuestMapIndicator final : public Component {
 public:
  static void Describe(Description<TimedQuestMapIndicator>& type);

  void SetTask(ActiveTaskPtr activeTask);
  void Refresh();
  void OnStart() override;

 private:
  void OnTimedTaskComplete(int taskId);

  Ref<QuestTaskController> _extendedQuestManager;
  Ref<GameObject> Countdown;
  Ref<GameObject> Completed;
  ActiveTaskPtr _activeTask;
};
