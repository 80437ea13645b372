#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/meta/quests/engine/ActiveTask.h"

class MansionProvider;
class QuestTaskController;

// A marker that floats above a thing in the room while a timed task works on it. A press opens the countdown. After the
// countdown's end, a press opens the task list. The template is "TimedQuestMapIndicator".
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
