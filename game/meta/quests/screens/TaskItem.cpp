// The template tasks/row, from left to right:
//
//   picture | title, and below it the steps or the timer | button: stars, coins, "Do!" or "Free"

#include "game/meta/quests/screens/TaskItem.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Spline.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/meta/mansion/episodes/MansionAfterCutsceneRewardGiver.h"
#include "game/meta/quests/engine/MyTaskBase.h"
#include "game/meta/quests/screens/MultiTaskBoxChecker.h"
#include "game/meta/quests/screens/NoStarPopup.h"
#include "game/meta/quests/screens/TaskItemSlider.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/screens/TimedTaskPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/TaskIconProvider.h"
#include "game/meta/quests/story/TaskReports.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/BalanceMover.h"
#include "game/shell/localisation/UI_TimeDifference.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/BaseMainTab.h"
#include "game/shell/widgets/NewButtonClickEffectScript.h"

REGISTER(TaskItem);

namespace {

constexpr float kStarGap = 0.15f;
constexpr float kButtonShrinkSeconds = 0.15f;
constexpr float kPauseBeforeButtonFade = 0.3f;
constexpr float kButtonFadeSeconds = 0.1f;
constexpr float kFreeTaskSeconds = 0.5f;
constexpr float kRowExitSeconds = 0.5f;
constexpr float kRowTimerStep = 0.5f;
constexpr float kRowArrowDelay = 1.3f;
constexpr int kTutorialLevel = 2;
constexpr int kTutorialTask = 1;

int StarsInWallet() { return DataStoreManager::GetAmount(ScoreTypeEnum::Star); }

// Brings the task's state up to date first, because a short timer may already have run out. In
// that case there is no countdown to show, and only a log entry is written.
void ShowCountdownOnceStarted(const ActiveTaskPtr& task) {
  QuestTaskController::Instance->RefreshTimedTaskStatus(task);
  if (task->State == TaskStateEnum::InCountdown) return TimedTaskPopup::Open(task, false);
  Log::Info("TimedTaskPopup didnt open for ", *task, " timer finished.");
}

}  // namespace

void TaskItem::Describe(Description<TaskItem>& type) {
  using Self = TaskItem;
  type.InjectOptional(&Self::icons)
      .Field("Animator", &Self::Animator)
      .Field("TaskImage", &Self::TaskImage)
      .Field("TaskDescription", &Self::TaskDescription)
      .Field("stepName", &Self::stepName)
      .Field("doneLook", &Self::doneLook)
      .Field("TaskItemSlider", &Self::TaskItemSlider)
      .Field("_MultiTaskBoxChecker", &Self::_MultiTaskBoxChecker)
      .Field("TimerArea", &Self::TimerArea)
      .Field("Timer", &Self::Timer)
      .Field("TimerAnimator", &Self::TimerAnimator)
      .Field("TaskButton", &Self::TaskButton)
      .Field("StarArea", &Self::StarArea)
      .Field("StarButtonText", &Self::StarButtonText)
      .Field("StarImageInButton", &Self::StarImageInButton)
      .Field("DOItText", &Self::DOItText)
      .Field("CoinArea", &Self::CoinArea)
      .Field("CoinButtonText", &Self::CoinButtonText)
      .Field("DoItArea", &Self::DoItArea)
      .Field("DoItText", &Self::DoItText)
      .Field("FreeButton", &Self::FreeButton)
      .Field("freeBtnImage", &Self::freeBtnImage)
      .Field("btnSprites", &Self::btnSprites)
      .Field("StarTweenUIObjectTemplate", &Self::StarTweenUIObjectTemplate)
      .Field("ControlPoints", &Self::ControlPoints)
      .Field("Pathspeed", &Self::Pathspeed)
      .Field("CustCurve", &Self::CustCurve)
      .Field("StarAddAnimator", &Self::StarAddAnimator)
      .Field("_starDeductEffect", &Self::_starDeductEffect)
      .Field("_StarDeductEffectText", &Self::_StarDeductEffectText)
      .Field("RepeatTime", &Self::RepeatTime)
      .Call("OnTaskButtonClick", &Self::OnTaskButtonClick);
}

// Looks for both names that the episode's object can have. For episode 3 these are
// "MakeOverEpisode3(Clone)" and "MakeOverEpisode3".
bool TaskItem::IsEpisodeInScene(int episodeId) {
  return Scenes::Find(Concat("MakeOverEpisode", episodeId, "(Clone)")) ||
         Scenes::Find(Concat("MakeOverEpisode", episodeId));
}

// Changes only the text on the HUD, not the wallet. Whoever lowers the number for an animation
// must show the real one again if the payment fails.
void TaskItem::SetHudStarAmount(int amount) {
  if (SceneButtonsUI::Instance) SceneButtonsUI::Instance->TempSetStarTextAmount(amount);
}

void TaskItem::Init(ActiveQuestPtr activeQuest, TasksPopup* tasksPopup) {
  ActiveQuest = std::move(activeQuest);
  _tasksPopup = tasksPopup;
  Object().SetName(Concat("quest", ActiveQuest->Id));
  SetInteraction(false);
  TaskDescription->SetTerm("TaskNames/" + ActiveQuest->questInfo()->Name);
  ShowPicture();
  // Must come before Fill, which changes the look only for some timed tasks and reads StarArea to
  // decide about the free look.
  ShowLook(Look::Stars);
  QuestTaskController::Instance->OnTimedTaskComplete.Add(this, &TaskItem::OnTimedTaskFinish);
  Fill();
}

// If the row is destroyed while stars are flying, the player still has these stars. Show their real number again.
void TaskItem::OnDestroyed() {
  if (isPaying) SetHudStarAmount(StarsInWallet());
}

// Without a provider or a picture, the row keeps the image of its template.
void TaskItem::ShowPicture() {
  if (!icons) return;
  icons->GetSprite(*ActiveQuest->questInfo(), {this, [this](const SpritePtr& picture) {
                                                 if (!picture) return Log::Info("Task image is comming nulll");
                                                 TaskImage->SetSprite(picture);
                                               }});
}

void TaskItem::SetInteraction(bool value) { TaskButton->SetEnabled(value); }

// The event comes for every timed task, so the row reacts only to the id of its own. Fill then
// switches the row from the countdown to "Do!".
void TaskItem::OnTimedTaskFinish(int taskId) {
  if (ActiveTask && ActiveTask->TaskId == taskId) Fill();
}

// Chooses the quest's current task and sets up the row for it. It runs once from Init and again
// when the row's timer finishes, so its steps must bear repetition.
void TaskItem::Fill() {
  // A quest that isn't running has no current task here and gets the look of a finished one.
  ActiveTask = ActiveQuest->IsRunning() ? QuestTaskController::GetActiveTask(*ActiveQuest) : nullptr;
  if (!ActiveTask || !ActiveTask->TaskInfo) return FillFinished();

  MyTask& task = *ActiveTask->TaskInfo;
  // Must come before FillTimed and OfferArrow. FillTimed may replace the stored price with 0, and
  // OfferArrow reads it.
  ShowPrice(task.TaskPrice().Value);
  if (ActiveQuest->ActiveTaskList.size() > 1) FillSteps();
  if (task.IsTimed()) {
    FillTimed();
  } else if (task.Type == int(TaskTypesEnum::PayXStar)) {
    OfferArrow();
  } else {
    Log::Error("Unknown task type for ", *ActiveQuest, " ", task.Type);
  }
  // A finished countdown also leaves a price of 0, but it has switched from StarArea to DoItArea.
  // The second test keeps such a row at "Do!" instead of "Free".
  if (_startAmount == 0 && StarArea->IsActive()) ShowFreeLook();
}

void TaskItem::FillFinished() {
  TaskButton->Object().SetActive(false);
  doneLook->SetActive(true);
  const std::vector<MyTaskPtr>& tasks = ActiveQuest->questInfo()->Tasks;
  // Shows the price of the last task by Order, as there is no current task to take it from. The
  // check for an empty list is needed because std::ranges::max must not get an empty range.
  if (!tasks.empty()) ShowPrice(std::ranges::max(tasks, {}, &MyTask::Order)->TaskPrice().Value);
}

// Shows progress through a quest of several tasks. With 3 tasks of which 1 is completed, the
// slider and the boxes both start at 1 of 3. Setting _stepQuest makes CompleteTask move both on by
// one.
void TaskItem::FillSteps() {
  const std::vector<ActiveTaskPtr>& tasks = ActiveQuest->ActiveTaskList;
  const int done = int(std::ranges::count(tasks, TaskStateEnum::Completed, &::ActiveTask::State));
  _stepQuest = true;
  stepName->Object().SetActive(true);
  stepName->SetTerm(ActiveTask->TaskInfo->Description);
  TaskItemSlider->Object().Parent()->SetActive(true);
  TaskItemSlider->Init(done, int(tasks.size()));
  _MultiTaskBoxChecker->Init(done, int(tasks.size()));
}

void TaskItem::FillTimed() {
  QuestTaskController& story = *QuestTaskController::Instance;
  _timedTask = true;
  // The stored state may be older than the clock, so it is refreshed before the switch relies on
  // it.
  story.RefreshTimedTaskStatus(ActiveTask);
  switch (ActiveTask->State) {
    case TaskStateEnum::CountdownFinish:
      Timer->SetCompleteCallback({});
      TimerArea->SetActive(false);
      // The stars were taken when the countdown started. A price of 0 sends the next click through
      // CompleteFreeTask, so the player doesn't pay twice.
      _startAmount = 0;
      DoItText->SetTerm("Do!");
      return ShowLook(Look::DoIt);
    case TaskStateEnum::InCountdown:
      TimerArea->SetActive(true);
      TimerAnimator->SetEnabled(true);
      // If the countdown ends while the list is open, the list closes. The CountdownFinish case
      // removes this callback again.
      Timer->SetCompleteCallback({_tasksPopup, &TasksPopup::Close});
      Timer->SetCountdown(story.GetCountdownFinishTimeOfTask(*ActiveTask), kRowTimerStep);
      CoinButtonText->SetPlain(KovrinExtensionsMethods::ToFormat(TimedTaskPopup::kFinishNowPrice));
      return ShowLook(Look::Coins);
    // The timer hasn't been started yet, so its full length is shown. The look stays at Stars,
    // since the player must pay to start it.
    case TaskStateEnum::InProgress:
      TimerArea->SetActive(true);
      return Timer->SetTimeSpan(TimeSpan::FromSeconds(PayXStarWaitYMinute::SecondsOf(*ActiveTask->TaskInfo)));
    default: return;
  }
}

void TaskItem::ShowLook(Look look) {
  StarArea->SetActive(look == Look::Stars);
  CoinArea->SetActive(look == Look::Coins);
  DoItArea->SetActive(look == Look::DoIt);
}

// Also stores the price, which later decides whether the player can pay, how many stars fly and
// how many are reported as spent.
void TaskItem::ShowPrice(int stars) {
  _startAmount = stars;
  stars == 0 ? StarButtonText->SetTerm("Free") : StarButtonText->SetPlain(Concat(stars));
  _StarDeductEffectText->SetPlain(Concat("-", stars));
}

void TaskItem::ShowFreeLook() {
  FreeButton->SetActive(true);
  freeBtnImage->SetSprite(btnSprites);
  for (GameObject* const part : {&StarButtonText->Object(), DOItText.Get(), StarImageInButton.Get()}) {
    part->SetActive(false);
  }
}

void TaskItem::OfferArrow() {
  // On level 1 the HUD is asked with 0 stars instead of the task's price.
  const int leastStars = MyMockScoreManager::Instance->GetLevel() == 1 ? 0 : _startAmount;
  if (!SceneButtonsUI::Instance || !SceneButtonsUI::Instance->IsPointerArrowRequired(leastStars)) return;
  // Fill can run again within the delay. Killing the earlier tween keeps two arrows from being
  // scheduled.
  arrowDelay.Kill();
  arrowDelay = Tween::After(this, kRowArrowDelay, &TaskItem::ShowArrow);
}

void TaskItem::ShowArrow() {
  // Checked here and not in OfferArrow, because the player may have changed the tab during the
  // delay.
  if (_arrow || !_tasksPopup || _tasksPopup->IsOtherTabOpen()) return;
  // The arrow points from below, so that it doesn't cover the price.
  _arrow = PointerArrow::Create(*TaskButton->Object().Get<Rect>(), PointerArrow::Direction::Up);
  // The list would cut off the arrow, so make it a child of the whole tab.
  _arrow->Object().SetParent(&Object().GetAbove<BaseMainTab>()->Object());
  if (MyMockScoreManager::Instance->GetLevel() == kTutorialLevel && ActiveTask->TaskId == kTutorialTask) {
    _tasksPopup->SetTutorialMode();
  }
}

// Stops an arrow that is still waiting as well as one that is visible. Otherwise a waiting arrow
// could appear after the click that made it pointless.
void TaskItem::DestroyArrowIfExist() {
  arrowDelay.Kill();
  if (_arrow) _arrow->Object().Destroy();
}

// Sends a click to one of three ways, by the state of a timed task: a running countdown opens
// TimedTaskPopup, a timer not yet started is paid and started, and everything else is completed.
// Untimed tasks get the state Invalid and so always reach CompleteTask.
void TaskItem::OnTaskButtonClick() {
  if (_tasksPopup->IsAnimationPlaying() || _tasksPopup->IsClosing()) return;
  if (ActiveTask && !QuestTaskController::Instance->IsAsShown(*ActiveTask)) return;
  // Disables the button before anything else happens, so a second tap can't begin the same payment
  // again.
  SetInteraction(false);
  DestroyArrowIfExist();
  const TaskStateEnum timedState = _timedTask ? ActiveTask->State : TaskStateEnum::Invalid;
  if (timedState == TaskStateEnum::InCountdown) {
    _tasksPopup->Close();
    return TimedTaskPopup::Open(ActiveTask, true);
  }
  if (timedState == TaskStateEnum::InProgress) return StartTimedTask();
  CompleteTask();
}

// Completes the current task, with flying stars if it has a price and after a short pause if it is
// free. The task is saved only after the animation, in the callback or in CompleteFreeTask.
void TaskItem::CompleteTask() {
  if (!ActiveQuest) Log::Error("TaskItem:: CompleteTask:: ActiveQuest:: Null");
  if (!QuestTaskController::Instance) Log::Error("TaskItem:: CompleteTask:: _extendedQuestManager:: Null");
  if (!PopupManager::Instance) Log::Error("TaskItem:: CompleteTask:: _popupManager:: Null");
  if (_tasksPopup) _tasksPopup->SetInteraction(false);
  if (!ActiveTask) return Log::Error("===>ActiveTask Is Null<===");

  OnGoingTask = ActiveTask;
  if (GamePopup* const quit = PopupManager::Instance->FindOpen("GameQuit")) quit->Close();
  // Comes before the report and the step display, so a refusal leaves both untouched.
  if (!IsAffordable()) return Refuse();
  TaskReports::Begin(ActiveTask->TaskId);
  if (_stepQuest) {
    TaskItemSlider->IncreaseValue();
    _MultiTaskBoxChecker->IncreaseValue();
  }
  if (_startAmount < 1) return void(Run(CompleteFreeTask()));

  PlaySpendAnimation({this, [this] {
                        // If the task wasn't saved, the HUD still shows the number lowered by the
                        // flying stars. With 5 stars and a price of 2 it says 3, and this line
                        // puts it back to 5.
                        if (!CloseAndSave()) return SetHudStarAmount(StarsInWallet());
                        GameDelegates::Raise_OnSpendStars(_startAmount);
                        // The row is destroyed when its popup closes, so let QuestTaskController own this call.
                        Tween::After(QuestTaskController::Instance, 0, [task = ActiveTask] {
                          QuestTaskController::Instance->OnlyPlayCutsceneOnTaskButton(task);
                        });
                      }});
}

// Stands in for the star animation when there is nothing to pay. Input is blocked and the list
// counts one more animation during the pause. Both are undone before the list closes.
Routine TaskItem::CompleteFreeTask() {
  Lock input = Input::Block(this);
  _tasksPopup->IncrementAnimationCounter();
  co_await Seconds(kFreeTaskSeconds);
  _tasksPopup->DecrementAnimationCounter();
  input.Release();
  if (CloseAndSave()) QuestTaskController::Instance->OnlyPlayCutsceneOnTaskButton(ActiveTask);
}

bool TaskItem::CloseAndSave() {
  _tasksPopup->Close();
  return QuestTaskController::Instance->SaveCompletedTask();
}

// Takes the stars at the start of the countdown, not when the task is completed. The list closes
// first, then the stars are taken, and then the timer is started.
void TaskItem::StartTimedTask() {
  PlaySpendAnimation({this, [this] {
                        _tasksPopup->Close();
                        // Closing the list destroys the row, so the timer's callback belongs to
                        // the story and holds its own copy of the task.
                        const Ref<QuestTaskController> story = QuestTaskController::Instance;
                        // The task may have changed while the stars were flying. Then nothing is
                        // taken, and the HUD shows the real number again.
                        if (!story->IsAsShown(*ActiveTask)) return SetHudStarAmount(StarsInWallet());
                        // The amount passed is a change, not a new total: a price of 2 is passed
                        // as -2.
                        DataStoreManager::SetAmount(ScoreTypeEnum::Star, -_startAmount);
                        GameDelegates::Raise_OnSpendStars(_startAmount);
                        story->StartQuestTimer(ActiveTask,
                                               {story, [task = ActiveTask] { ShowCountdownOnceStarted(task); }});
                      }});
}

bool TaskItem::IsAffordable() const { return StarsInWallet() >= _startAmount; }

void TaskItem::Refuse() {
  _tasksPopup->Close();
  PopupManager::Instance->Show<NoStarPopup>();
}

void TaskItem::PlaySpendAnimation(Callback<> callback) {
  TaskButton->Object().SetActive(true);
  // CompleteTask has already checked this, but StartTimedTask and the test routine come here
  // without a check.
  if (!IsAffordable()) return Refuse();
  Run(Spend(std::move(callback)));
}

// Plays the whole payment: the stars fly, the deducted amount appears, and the button shrinks and
// fades. Input stays blocked until the end. The wallet isn't touched here; that is left to the
// callback.
Routine TaskItem::Spend(Callback<> callback) {
  Lock input = Input::Block(this);
  _tasksPopup->IncrementAnimationCounter();
  // From here until it is cleared, OnDestroyed knows that the HUD may show too few stars and
  // corrects it.
  isPaying = true;
  if (const auto giver = MansionAfterCutsceneRewardGiver::Instance) giver->AddRewards(ActiveTask->TaskInfo->Rewards);

  Tween last;
  // The wallet is still unchanged, so the index alone counts the number down: with 5 stars and a
  // price of 3, the HUD shows 4, 3 and 2. The last star starts latest and flies as long as the
  // others, so waiting for it is enough.
  for (int i = 0; i < _startAmount; ++i) last = FlyStar(i, StarsInWallet() - i - 1);
  co_await last;
  _starDeductEffect->SetActive(_startAmount > 0);
  co_await Tween::Sequence(this)
      .Append(Tween::Scale(TaskButton, 0, kButtonShrinkSeconds))
      .Interval(kPauseBeforeButtonFade)
      .Append(Tween::Fade(TaskButton->GetImage(), 0, kButtonFadeSeconds));

  isPaying = false;
  input.Release();
  _tasksPopup->DecrementAnimationCounter();
  _tasksPopup->SetInteraction(true);
  // Must be the last step. The callback may close the list, which destroys the row, so the lock,
  // the counter and isPaying have to be settled before.
  callback();
}

// Creates one star and returns its flight as a tween. The star is a child of the popup, not of the
// row, so that it can cross the whole list.
Tween TaskItem::FlyStar(int index, int starsAfterwards) {
  const Ref<GameObject> star = &StarTweenUIObjectTemplate->Spawn(&_tasksPopup->Object());
  // Starts at the HUD's star counter if there is one, else where the template puts the star.
  if (const GameObject* const counter = BalanceMover::Point(BalanceTerminalType::Star).object) {
    star->SetPosition(counter->Position());
  }
  std::vector<Vec3> way{star->Position()};
  for (const Ref<GameObject>& point : ControlPoints) way.push_back(point->Position());
  // Hidden until its turn comes. The star with index 0 leaves at once, and the one with index 2
  // after 0.3 seconds.
  star->SetActive(false);
  return Tween::Sequence(this)
      .Interval(float(index) * kStarGap)
      .Call([star, starsAfterwards] {
        star->SetActive(true);
        Audio::Play("reward/star-pay");
        // The HUD's number drops when the star leaves the counter, not when it reaches the button.
        SetHudStarAmount(starsAfterwards);
      })
      .Append(Tween::Along(star, Spline::Lines(std::move(way)), Pathspeed).SetEase(CustCurve))
      .Call([this, star] {
        AudioManager::Play(UIAudioClipEnum::DoingTask);
        PlayStarAddAnimation();
        star->Destroy();
      });
}

// Repeats the animation without end. The callback is empty, so no stars are taken and each round
// starts from the same number.
Routine TaskItem::PlaySpendAnimationForTest() {
  while (true) {
    PlaySpendAnimation({});
    co_await Seconds(RepeatTime);
  }
}

void TaskItem::PlayEnterAnimation() {
  // The clip multiplies the row's own scale, so that must be 1.
  Object().SetLocalScale(1);
  Animator->Trigger("Enter");
}

void TaskItem::PlayExitAnimation() {
  Animator->Set("Exit", true);
  // The delay leaves the exit clip time to play before the row goes.
  Tween::After(this, kRowExitSeconds, [this] { Object().Destroy(); });
}

void TaskItem::PlayStarAddAnimation() { StarAddAnimator->Play("Task_StarAdd"); }

// The effect is optional: a button without this component is left as it is.
void TaskItem::PlayClickEffectDirect() {
  if (auto* const effect = TaskButton->Object().Get<NewButtonClickEffectScript>()) effect->DirectPlayClickEffect();
}

bool TaskItem::IsButtonUnder(const Touch& touch) const {
  const GameObject& button = TaskButton->Object();
  // A finished row has its button switched off, but the button's rectangle may still contain the
  // point, so the test for activity is needed too.
  return button.IsActiveInTree() && button.Get<Rect>()->ContainsScreenPoint(touch.position);
}
