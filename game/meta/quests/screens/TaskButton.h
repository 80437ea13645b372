#pragma once

#include "engine/objects/Component.h"

class MyQuestManager;
class PopupManager;
class QuestTaskController;

// On the HUD's tasks button: its mark shows while some task costs no more than the player's stars.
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
