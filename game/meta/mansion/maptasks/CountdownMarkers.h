#pragma once

#include <map>

#include "engine/objects/Component.h"

class MyMapTask;
class MyQuestManager;
class QuestTaskController;
class TimedQuestMapIndicator;

// Above a room's map tasks: marks each thing from the start of its task's countdown until that task is done.
class CountdownMarkers final : public Component {
 public:
  static void Describe(Description<CountdownMarkers>& type);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void Refresh();
  void Refresh(const MyMapTask& thing);

  Ref<MyQuestManager> quests;
  Ref<QuestTaskController> story;
  // By task.
  std::map<int, Ref<TimedQuestMapIndicator>> markers;
};
