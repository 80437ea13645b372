#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/hud/rewards/screens/NextTaskHintBox.h"
#include "game/meta/quests/engine/ActiveQuestData.h"

class Animator;
class QuestTaskController;
class Signals;
class TaskIconProvider;
class TaskIntroduceItem;
class Template;
class Turn;
struct Sprite;

// When the story has come to rest, a card for each new quest grows out of the tasks button and sinks back into it, one
// after the other; without any, one hints at a task that the player can pay, or at the episode's chest.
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
  using Quests = std::vector<ActiveQuestPtr>;

  Routine SpeakInTurn();
  Routine Introduce(Quests quests, const Turn* turn);
  Routine HintAtNextTask(const Turn* turn);
  Routine Hint(NextTaskHintBox::HintedQuest hinted, const Turn* turn);
  void ShowHudArrow(bool show);

  Ref<Signals> _signalBus;
  Ref<TaskIconProvider> icons;
  Ref<QuestTaskController> story;
  std::vector<Ref<TaskIntroduceItem>> TaskIntroduceItems;
  Ref<Animator> animator;
  // With a NextTaskHintBox.
  std::shared_ptr<const Template> hintBox;
  std::shared_ptr<const Sprite> chest;
  float ShowDelay = 0.5f;
  Running _running;
  bool _mainSceneReady = false;
};
