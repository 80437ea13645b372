#pragma once

#include "engine/objects/Component.h"

class MyQuestManager;
class PopupManager;
class QuestTaskController;

// The HUD's button that opens the task list. It has a mark while the player has enough stars for a task.
class TaskButton final : public Component {
 public:
  static void Describe(Description<TaskButton>& type);

  void TasksButtonClick();
  void CheckAnimation();

  void OnStart() override;

 private:
  bool CanPayATask() const;

  Ref<PopupManager> popups;
  Ref<QuestTaskController> story;
  Ref<MyQuestManager> quests;
  Ref<GameObject> AlertIcon;
};
