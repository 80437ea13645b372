#pragma once

#include "engine/draw/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/quests/engine/ActiveQuestData.h"

class Animator;
class Button;
class Image;
class MultiTaskBoxChecker;
class PointerArrow;
class TaskIconProvider;
class TaskItemSlider;
class TasksPopup;
class Template;
class Text;
class UI_TimeDifference;
struct Sprite;
struct Touch;

// A row of the task list. Shows a quest with its next task, and the button that pays for this task.
class TaskItem final : public Component {
 public:
  // The task that is being paid now, or that was paid last.
  static inline ActiveTaskPtr OnGoingTask;

  static void Describe(Description<TaskItem>& type);
  static bool IsEpisodeInScene(int episodeId);
  // Shows this number on the HUD's star counter, even if the player has another number of stars.
  static void SetHudStarAmount(int amount);

  // Fills the row. Its button is disabled until SetInteraction is called.
  void Init(ActiveQuestPtr activeQuest, TasksPopup* tasksPopup);
  void Fill();
  void SetInteraction(bool value);

  void OnTaskButtonClick();
  void CompleteTask();
  void StartTimedTask();
  // Lets stars fly from the HUD to the button, and then calls `callback`, which must take them from the player. If the
  // player has too few stars, opens NoStarPopup instead, and never calls `callback`.
  void PlaySpendAnimation(Callback<> callback);
  Routine PlaySpendAnimationForTest();

  void PlayEnterAnimation();
  // Also destroys the row half a second later.
  void PlayExitAnimation();
  void PlayStarAddAnimation();
  void PlayClickEffectDirect();
  // True if the touch is on the row's button, even if this button is disabled.
  bool IsButtonUnder(const Touch& touch) const;
  void DestroyArrowIfExist();

  void OnDisabled() override { DestroyArrowIfExist(); }
  void OnDestroyed() override;

  ActiveQuestPtr ActiveQuest;
  ActiveTaskPtr ActiveTask;

 private:
  enum class Look { Stars, Coins, DoIt };

  void ShowPicture();
  void ShowLook(Look look);
  void ShowPrice(int stars);
  void ShowFreeLook();
  void FillFinished();
  void FillSteps();
  void FillTimed();
  void OfferArrow();
  void ShowArrow();
  void OnTimedTaskFinish(int taskId);

  bool IsAffordable() const;
  void Refuse();
  Routine CompleteFreeTask();
  Routine Spend(Callback<> callback);
  Tween FlyStar(int index, int starsAfterwards);
  // Closes the list and completes the task. Returns false if the player has already paid the task on another device.
  bool CloseAndSave();

  Ref<TaskIconProvider> icons;
  Ref<TasksPopup> _tasksPopup;

  Ref<::Animator> Animator;
  Ref<Image> TaskImage;
  Ref<Text> TaskDescription;
  // The name of the next task, if the quest has several.
  Ref<Text> stepName;
  Ref<GameObject> doneLook;
  Ref<::TaskItemSlider> TaskItemSlider;
  Ref<MultiTaskBoxChecker> _MultiTaskBoxChecker;
  Ref<GameObject> TimerArea;
  Ref<UI_TimeDifference> Timer;
  Ref<::Animator> TimerAnimator;

  Ref<Button> TaskButton;
  Ref<GameObject> StarArea;
  Ref<Text> StarButtonText;
  Ref<GameObject> StarImageInButton;
  Ref<GameObject> DOItText;
  Ref<GameObject> CoinArea;
  Ref<Text> CoinButtonText;
  Ref<GameObject> DoItArea;
  Ref<Text> DoItText;
  Ref<GameObject> FreeButton;
  Ref<Image> freeBtnImage;
  std::shared_ptr<const Sprite> btnSprites;

  // These four describe how a star flies to the button: its template, the points on its way, the duration in seconds,
  // and the easing.
  std::shared_ptr<const Template> StarTweenUIObjectTemplate;
  std::vector<Ref<GameObject>> ControlPoints;
  float Pathspeed = 0.5f;
  Curve CustCurve{Ease::InQuad};
  Ref<::Animator> StarAddAnimator;
  Ref<GameObject> _starDeductEffect;
  Ref<Text> _StarDeductEffectText;
  float RepeatTime = 3;

  // The number of stars that the button asks for.
  int _startAmount = 0;
  bool _timedTask = false;
  bool _stepQuest = false;
  bool isPaying = false;
  Ref<PointerArrow> _arrow;
  Tween arrowDelay;
};
