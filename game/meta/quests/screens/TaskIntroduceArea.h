#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/quests/engine/ActiveQuestData.h"

class Animator;
class PopupManager;
class QuestTaskController;
class Signals;
class TaskIconProvider;
class TaskIntroduceItem;
class Template;

// When the story has come to rest, shows the new quests for a moment above the tasks button; without any, it hints at
// a task that the player can pay.
class TaskIntroduceArea final : public Component {
 public:
  static void Describe(Description<TaskIntroduceArea>& type);

  void Run();
  // For its clip.
  void OnOpen() {}
  void OnOpeningFinish() {}
  void OnAnimationFinish();

  void OnStart() override;

 private:
  bool IsScreenFree() const;
  Routine Introduce(std::vector<ActiveQuestPtr> quests);
  void HintAtNextTask();
  void ShowHudArrow(bool show);

  Ref<Signals> _signalBus;
  Ref<PopupManager> popups;
  Ref<TaskIconProvider> icons;
  Ref<QuestTaskController> story;
  std::vector<Ref<TaskIntroduceItem>> TaskIntroduceItems;
  Ref<Animator> animator;
  // With a NextTaskHintBox.
  std::shared_ptr<const Template> hintBox;
  float ShowDelay = 0.5f;
  bool _running = false;
  bool _mainSceneReady = false;
};
