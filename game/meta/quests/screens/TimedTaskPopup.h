#pragma once

#include "engine/time/Routine.h"
#include "game/meta/quests/engine/ActiveTask.h"
#include "game/shell/popups/GamePopup.h"

class Animator;
class Signals;
class TaskIconProvider;
class Text;
class UI_TimeSpan;

// Shows how long a timed task still takes. The player can pay coins to finish it at once.
class TimedTaskPopup final : public GamePopup {
 public:
  static constexpr int kFinishNowPrice = 2000;

  static void Describe(Description<TimedTaskPopup>& type);
  static void Open(const ActiveTaskPtr& activeTask, bool openTaskPopupOnClose);

  void Init(ActiveTaskPtr activeTask, bool openTaskPopupOnClose);
  // Takes the coins, completes the task and plays its scene. If the player has too few coins, opens the shop instead.
  void OnFinishNowPressed();
  void OnClosePressed();
  void OnTimeFinish() { Close(); }

  void OnStart() override;
  void OnClose() override;
  void OnCloseButtonClick() override { OnClosePressed(); }

 private:
  Routine Tick();

  Ref<Signals> _signalBus;
  Ref<TaskIconProvider> icons;
  Ref<Text> PriceText;
  Ref<UI_TimeSpan> TimeLeft;
  Ref<Text> TaskDescriptionText;
  Ref<Image> picture;
  Ref<Animator> CharacterImageAnimation;

  ActiveTaskPtr _activeTask;
  int _price = kFinishNowPrice;
  bool _openTaskPopupOnClose = false;
};
