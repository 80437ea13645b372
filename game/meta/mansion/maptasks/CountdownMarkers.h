#pragma once

#include <map>

#include "engine/objects/Component.h"

class MyMapTask;
class MyQuestManager;
class QuestTaskController;
class TimedQuestMapIndicator;

// Shows a marker at each thing whose timed task has begun, until that task is done. Belongs on an object above the
// room's map tasks.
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
  // By the id of the main task.
  std::map<int, Ref<TimedQuestMapIndicator>> markers;
};
