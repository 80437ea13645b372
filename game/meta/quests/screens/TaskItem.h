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

// One row of the to-do list: a quest with its current task, and the button that pays it.
class TaskItem final : public Component {
 public:
  // The task whose payment is under way, or was made last.
  static inline ActiveTaskPtr OnGoingTask;

  static void Describe(Description<TaskItem>& type);
  static bool IsEpisodeInScene(int episodeId);
  // Shows the number on the HUD, whatever the wallet holds.
  static void SetHudStarAmount(int amount);

  // The row's button stays disabled until SetInteraction.
  void Init(ActiveQuestPtr activeQuest, TasksPopup* tasksPopup);
  void Fill();
  void SetInteraction(bool value);

  void OnTaskButtonClick();
  void CompleteTask();
  void StartTimedTask();
  // Flies the stars, but takes none. With too few of them NoStarPopup opens instead, and nobody is called back.
  void PlaySpendAnimation(Callback<> callback);
  Routine PlaySpendAnimationForTest();

  void PlayEnterAnimation();
  // The row is destroyed half a second later.
  void PlayExitAnimation();
  void PlayStarAddAnimation();
  void PlayClickEffectDirect();
  // Whether the button takes presses or not.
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
  // False when another device has paid the task meanwhile.
  bool CloseAndSave();

  Ref<TaskIconProvider> icons;
  Ref<TasksPopup> _tasksPopup;

  Ref<::Animator> Animator;
  Ref<Image> TaskImage;
  Ref<Text> TaskDescription;
  // In a quest of several tasks: which one is next.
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

  // A star's flight: from the HUD through these points, in so many seconds.
  std::shared_ptr<const Template> StarTweenUIObjectTemplate;
  std::vector<Ref<GameObject>> ControlPoints;
  float Pathspeed = 0.5f;
  Curve CustCurve{Ease::InQuad};
  Ref<::Animator> StarAddAnimator;
  Ref<GameObject> _starDeductEffect;
  Ref<Text> _StarDeductEffectText;
  float RepeatTime = 3;

  // The stars that the button asks for.
  int _startAmount = 0;
  bool _timedTask = false;
  bool _stepQuest = false;
  bool isPaying = false;
  Ref<PointerArrow> _arrow;
  Tween arrowDelay;
};
