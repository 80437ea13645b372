#pragma once

#include "engine/objects/Component.h"

class MyQuestManager;
class PopupManager;
class QuestTaskController;
class StoryProvider;
class Text;

// On the HUD's tasks button: its badge counts the tasks that can be done now, one after the other.
class TaskButton final : public Component {
 public:
  static void Describe(Description<TaskButton>& type);

  void TasksButtonClick();
  void CheckAnimation();

  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  int CountTasksToDo() const;
  bool IsBetweenEpisodes() const;

  Ref<PopupManager> popups;
  Ref<QuestTaskController> story;
  Ref<MyQuestManager> quests;
  Ref<StoryProvider> costsOfTasks;
  Ref<GameObject> AlertIcon;
  Ref<Text> count;
};
