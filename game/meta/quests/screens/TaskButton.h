#pragma once

#include "engine/objects/Component.h"

class MyQuestManager;
class PointerArrow;
class PopupManager;
class QuestTaskController;
class Signals;
class StoryProvider;
class Text;

// On the HUD's tasks button: its badge counts the tasks that can be done now, one after the other. On the first levels
// a hand comes once when nobody does them.
class TaskButton final : public Component {
 public:
  static inline Ref<TaskButton> Instance;

  static void Describe(Description<TaskButton>& type);

  bool OffersTask() const { return tasksToDo > 0; }

  void TasksButtonClick();
  void CheckAnimation();

  void OnCreated() override { Instance = this; }
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool IsWaitingForPlayer() const;
  int CountTasksToDo() const;
  bool IsBetweenEpisodes() const;

  Ref<PopupManager> popups;
  Ref<QuestTaskController> story;
  Ref<MyQuestManager> quests;
  Ref<StoryProvider> costsOfTasks;
  Ref<GameObject> AlertIcon;
  Ref<Text> count;
  Ref<Signals> bus;
  int tasksToDo = 0;
  bool isSceneReady = false;
  float idleSeconds = 0;
  Ref<PointerArrow> hand;
  bool hasPointed = false;
};
