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

// Shows a card for each new quest after the story's scenes have ended, one card after the other. A card grows out of
// the tasks button and shrinks back into it. If there is no new quest, reminds the player of a task that they can pay,
// or of the episode's chest.
class TaskIntroduceArea final : public Component {
 public:
  static void Describe(Description<TaskIntroduceArea>& type);

  void Run();
  // The animation's clip calls these two. They have nothing to do.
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
  // The template of the reminder. It has the component NextTaskHintBox.
  std::shared_ptr<const Template> hintBox;
  std::shared_ptr<const Sprite> chest;
  float ShowDelay = 0.5f;
  Running _running;
  bool _mainSceneReady = false;
};
