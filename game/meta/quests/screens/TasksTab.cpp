/*
 * Builds the task list and plays its progress. Rebuild restarts Build, which clears the old rows
 * and ends in one of three views: a download offer, a notice that more is coming, or the list.
 * ShowList lets finished rows leave, starts the bar and brings in new rows, and gives control back
 * to the player at the end. A press made before that is kept in pressedEarly and earlyFinger and
 * paid afterwards. Episodes that the story owes are completed when the bar has settled, or through
 * OnDisabled if the popup goes away first.
 */
#include "game/meta/quests/screens/TasksTab.h"

#include "engine/inject/Container.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "engine/ui/Column.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/cutscenes/films/CharBioAndEpisodeImageProvider.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TaskItem.h"
#include "game/meta/quests/screens/TaskWatchAdStar.h"
#include "game/meta/quests/screens/TaskWatchAds.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/localisation/GameLocalizedLabelUI.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/rating/RateUsTask.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"

REGISTER(TasksTab);

namespace {

// The rows that are always at the end of the list: how to win stars, the two ads, and the rating.
constexpr int kFixedRows = 4;
constexpr float kPauseBeforeBuilding = 0.01f;
// One wait for all finished rows, since they leave together. It should last at least as long as a
// row's exit animation, because the layout is switched on again soon after it.
constexpr float kFinishedRowsLeaveSeconds = 0.5f;
constexpr float kNewRowsEnterSeconds = 0.45f;
constexpr float kBarSeconds = 0.75f;
// Leaves the bar at its new value for a moment before the episode is completed and the gifts are
// checked.
constexpr float kPauseAfterBar = 0.75f;
constexpr float kFullBar = 100;
constexpr float kCompanionHeight = 230;

}  // namespace

void TasksTab::Describe(Description<TasksTab>& type) {
  using Self = TasksTab;
  type.InjectOptional(&Self::quests)
      .Field("TasksPopup", &Self::TasksPopup)
      .Field("CheckGiftBoxesProgress", &Self::CheckGiftBoxesProgress)
      .Field("SliderParticles", &Self::SliderParticles)
      .Field("SliderValueText", &Self::SliderValueText)
      .Field("DayProgressSlider", &Self::DayProgressSlider)
      .Field("SliderImage", &Self::SliderImage)
      .Field("TaskItemTemplate", &Self::TaskItemTemplate)
      .Field("TaskScroller", &Self::TaskScroller)
      .Field("verticalLayout", &Self::verticalLayout)
      .Field("NewStoriesArea", &Self::NewStoriesArea)
      .Field("DownloadArea", &Self::DownloadArea)
      .Field("DownloadAreaItemText", &Self::DownloadAreaItemText)
      .Field("DownloadAreaText", &Self::DownloadAreaText)
      .Field("DayText", &Self::DayText)
      .Field("AreaNameText", &Self::AreaNameText)
      .Field("EpisodeImage", &Self::EpisodeImage)
      .Field("CommingSoonSprite", &Self::CommingSoonSprite)
      .Field("DownloadSprite", &Self::DownloadSprite)
      .Field("taskWatchAds", &Self::taskWatchAds)
      .Field("taskStarWatchAds", &Self::taskStarWatchAds)
      .Field("rateUsTask", &Self::rateUsTask)
      .Field("companion", &Self::companion)
      .Call("SendCompanionAway", &Self::SendCompanionAway)
      .Call("OnDownloadButtonClick", &Self::OnDownloadButtonClick)
      .Call("DoRandomTask", &Self::DoRandomTask)
      .Call("Tutorial_OnTaskButtonClick", &Self::Tutorial_OnTaskButtonClick);
}

void TasksTab::OnEnabled() {
  // When the area's download ends, Build runs again and can replace the download offer with the
  // list.
  GameDelegates::onActiveAreaDownloaded.AddWhileEnabled(this, &TasksTab::Rebuild);
  // quests is injected as optional, so it may be null here.
  if (quests) quests->OnReloaded.AddWhileEnabled(this, &TasksTab::OnQuestsReloaded);
}

void TasksTab::OnDisabled() {
  // If the popup is closed before the bar stops moving, CompleteOwedEpisodes hasn't been called yet.
  if (story) story->CompleteOwedEpisodesWhenFree();
}

void TasksTab::OnOpenedByTabClick() {
  // ShowList sets isPostponed when another tab is open at the time of building. A list that is
  // already built is kept as it is.
  if (isPostponed) Rebuild();
}

// Follows a finger that went down on a task button during building. The press is forgotten as soon
// as the finger leaves the button, drags or is cancelled. If it is lifted on the button,
// earlyFinger is reset but pressedEarly stays, and this pair of values tells ShowList that there
// is a press to pay.
void TasksTab::OnUpdate() {
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase == Touch::Phase::Began) {
      if (building && !TasksPopup->IsOtherTabOpen()) NoteEarlyPress(touch);
    } else if (touch.finger == earlyFinger) {
      const bool isPress = pressedEarly && pressedEarly->IsButtonUnder(touch) && !touch.dragging && !touch.cancelled;
      if (!isPress) pressedEarly = nullptr;
      if (!isPress || touch.phase == Touch::Phase::Ended) earlyFinger.reset();
    }
  }
}

void TasksTab::NoteEarlyPress(const Touch& touch) {
  // Finished rows are left out, because they are about to leave. The effect plays at once, so the
  // player sees that the press was noticed although it is paid later.
  for (const Rows* const rows : {&newQuestsTaskItems, &activeQuestsTaskItems}) {
    for (const Ref<TaskItem>& row : *rows) {
      if (!row || !row->IsButtonUnder(touch)) continue;
      row->PlayClickEffectDirect();
      pressedEarly = row;
      earlyFinger = touch.finger;
    }
  }
}

void TasksTab::Rebuild() {
  // Two builds must not run at once, since both would fill the same row vectors. The early press
  // is dropped because its row is about to be destroyed.
  building.Stop();
  pressedEarly = nullptr;
  earlyFinger.reset();
  building = Run(Build());
}

// Called when progress from another device has arrived. If a task is being paid, the list will close by itself, so it
// needn't be built again.
void TasksTab::OnQuestsReloaded() {
  if (!TasksPopup->IsAnimationPlaying()) Rebuild();
}

// Returns early in several places, so code added at the end doesn't run for each view. The old
// rows stay until after the short pause, and input is switched off just before they are destroyed.
Routine TasksTab::Build() {
  story = QuestTaskController::Instance;
  if (!story) co_return TasksPopup->Close();
  taskWatchAds->TurnOnOffObjectCoinAd();
  // Show the right room and progress in the popup's first frame. Otherwise "0%" and another room would be visible for a
  // moment.
  const int area = MyAssetBundleManager::ActiveArea();
  SetBar(story->EpisodeCompletePercentage);
  ShowEpisode();
  co_await Seconds(kPauseBeforeBuilding);

  TasksPopup->SetInteraction(false);
  for (Rows* const rows : {&finishedQuestsTaskItems, &newQuestsTaskItems, &activeQuestsTaskItems}) {
    // The exchange empties each vector before its rows are destroyed, so no other method finds a
    // destroyed row there. The check skips rows that are gone already.
    for (const Ref<TaskItem>& row : std::exchange(*rows, {})) {
      if (row) row->Object().Destroy();
    }
  }
  isPostponed = false;
  DownloadArea->SetActive(false);
  DownloadAreaText->SetActive(false);

  const MyAssetBundleManager& bundles = *MyAssetBundleManager::instance;
  const bool isCached = bundles.IsAreaLocallyCached(area);
  // An area that isn't cached but can be downloaded gets the download offer. One that is neither
  // cached nor available, or a story that is over, gets the notice. The list needs a cached area
  // and an unfinished story.
  if (!isCached && bundles.IsAreaAvailableInAssetBundle(area)) co_return ShowDownload(area);
  if (!isCached || story->IsStoryOver()) co_return ShowComingSoon();
  co_await ShowList();
}

// Takes the area from the active episode. The stored area may already be that of the next episode, while the list still
// fills the bar of the old one.
void TasksTab::ShowEpisode() {
  const MansionEpisodeData* const episode = story->GetEpisodeByNo(story->ActiveEpisodeNo());
  ShowPicture(episode ? episode->areaNo : MyAssetBundleManager::ActiveArea());
  ShowCaption(story->ActiveEpisodeNo());
}

// Tries three sources in order: the sprite for this area and the number of completed tasks, then
// the story's own image of the active episode, and last the "coming soon" sprite.
void TasksTab::ShowPicture(int area) {
  const CharBioAndEpisodeImageProvider* const pictures = CharBioAndEpisodeImageProvider::Instance;
  SpritePtr picture = pictures ? pictures->GetEpisodeSprite(area, GetTotalCompletedTaskID()) : nullptr;
  if (!picture) {
    story->SetActiveEpisodeImage();
    picture = story->ActiveEpisodeImage;
  }
  EpisodeImage->SetSprite(picture ? picture : CommingSoonSprite);
}

void TasksTab::ShowCaption(int episodeNo) {
  const MansionEpisodeData* const episode = story->GetEpisodeByNo(episodeNo);
  DayText->SetLocalizationTextKey("tasks.episode", ReplacementList{"EPISODE_Number", Concat(episodeNo)});
  // An episode without data gets the general caption instead of a name. ShowComingSoon relies on
  // this when it asks for the number after the active episode.
  AreaNameText->SetTerm(episode ? episode->AreaName : "tasks.soon.caption");
}

void TasksTab::ShowDownload(int area) {
  DownloadArea->SetActive(true);
  DownloadAreaText->SetActive(true);
  DownloadAreaItemText->SetTerm("Download");
  EpisodeImage->SetSprite(DownloadSprite);
  ShowCaption(area);
  SettleWithoutList();
}

void TasksTab::ShowComingSoon() {
  NewStoriesArea->SetActive(true);
  EpisodeImage->SetSprite(CommingSoonSprite);
  ShowCaption(story->ActiveEpisodeNo() + 1);
  SettleWithoutList();
  // There is no next episode yet, so there is no progress to show.
  SliderValueText->Object().Parent()->SetActive(false);
  DayProgressSlider->Object().SetActive(false);
}

// Does without rows what ShowList does with them. Finished quests are still accepted and owed
// episodes completed, or they would wait until a list is shown again. Input comes back here
// because Build switched it off.
void TasksTab::SettleWithoutList() {
  SetBar(0);
  TaskScroller->Object().SetActive(false);
  TasksPopup->SetInteraction(true);
  ReleaseGiftBoxes();
  for (const ActiveQuestPtr& quest : story->GetActiveQuests(QuestStateTypeEnum::Finished)) story->AcceptQuest(quest);
  story->CompleteOwedEpisodes();
}

// The order matters. The bar is first set to the old percentage, then finished quests are
// accepted, and MoveBar shows the difference. New rows come last, except when there are no others.
Routine TasksTab::ShowList() {
  using enum QuestStateTypeEnum;
  isPostponed = TasksPopup->IsOtherTabOpen();
  if (isPostponed) co_return ReleaseGiftBoxes();
  if (story->GetActiveQuests(&ActiveQuestData::IsVisible).empty()) story->ActivateNextQuest();

  TaskScroller->Object().SetActive(true);
  // Kept as a copy for the whole routine, because SeeOffFinishedRows accepts these quests, while
  // MoveBar and the last check still need to know which they were.
  const Quests finished = story->GetActiveQuests(Finished);
  activeQuestsTaskItems = MakeRows(story->GetActiveQuests({Active, Progress}));
  finishedQuestsTaskItems = MakeRows(finished);
  SetBar(story->EpisodeCompletePercentage);
  CheckGiftBoxesProgress->FollowActiveEpisode();
  ShowEpisode();
  rateUsTask->TurnOnOffObject();
  taskWatchAds->StartCheck();
  taskStarWatchAds->StartCheck();
  // If there are no other rows, add the new ones before the popup is open. Otherwise the player would see an empty
  // list.
  const bool isEmpty = finishedQuestsTaskItems.empty() && activeQuestsTaskItems.empty();
  if (isEmpty) co_await BringInNewRows();
  co_await Until([&] { return TasksPopup->EnterAnimationFinished; });

  if (!finished.empty()) co_await SeeOffFinishedRows();
  // Starts the movement without waiting for it, so new rows come in and input returns while the
  // bar may still be moving.
  MoveBar(finished);
  if (!isEmpty) co_await BringInNewRows();

  // A bar at 40 drops to 0 if the percentage is now 0, but a full bar stays full, so the end of an
  // episode remains visible.
  if (DayProgressSlider->Value() < kFullBar && story->EpisodeCompletePercentage == 0) SetBar(0);
  SeatCompanion();
  // If a finger is still on a task button, wait until it is lifted or moves away. Only then is it
  // known whether the press counts.
  co_await While([&] { return earlyFinger.has_value(); });
  TasksPopup->SetInteraction(true);
  PayEarlyPress();
  // The list stays open if there is something to pay or if finished quests have just left.
  // Otherwise the quests are reloaded and the list closes. The reload runs on the story and not on
  // this tab, which closes in the next step.
  if (!PayableRows().empty() || !finished.empty()) co_return;
  story->Run(story->ForceReload());
  TasksPopup->Close();
}

void TasksTab::PayEarlyPress() {
  // The exchange takes the press out first, so it can't be paid twice.
  const Ref<TaskItem> row = std::exchange(pressedEarly, nullptr);
  // Forget the early press if a gift box opens, or if the player has closed the list or opened another tab.
  if (CheckGiftBoxesProgress->IsBlockerEnable() || TasksPopup->IsClosing() || TasksPopup->IsOtherTabOpen()) return;
  if (row) row->OnTaskButtonClick();
}

TasksTab::Rows TasksTab::MakeRows(const Quests& quests) {
  GameObject& list = TaskScroller->Content()->Object();
  Rows rows;
  for (const ActiveQuestPtr& quest : quests) {
    GameObject& row = TaskItemTemplate->Spawn(&list);
    // Puts the row just above the fixed ones. The first row makes 5 children and goes to index 0,
    // the second makes 6 and goes to index 1, so rows keep the order of the quests. The lower
    // bound of 0 covers a list with fewer fixed rows.
    row.SetSibling(std::max(list.ChildCount() - 1 - kFixedRows, 0));
    rows.push_back(row.Get<TaskItem>());
    rows.back()->Init(quest, TasksPopup);
  }
  return rows;
}

Routine TasksTab::SeeOffFinishedRows() {
  // The other rows must not move while the finished ones leave.
  verticalLayout->SetEnabled(false);
  for (const Ref<TaskItem>& row : finishedQuestsTaskItems) {
    // Accepting comes before saving, so that the data written to the server already contains it.
    // If the server can't be written to, just the saving is skipped and the next row follows.
    story->AcceptQuest(row->ActiveQuest);
    AudioManager::Play(UIAudioClipEnum::OldTask);
    row->PlayExitAnimation();
    IFirebaseDataSave& cloudSave = *Container::Process().Get<IFirebaseDataSave>();
    if (!cloudSave.CanWriteToServer()) continue;
    cloudSave.WriteGameModelDataToServer();
    // This also saves OwedCompletions. If the player changes to another device now, that device must show the end of
    // the episode.
    cloudSave.WriteOtherStringDataToServer();
  }
  co_await Seconds(kFinishedRowsLeaveSeconds);
}

void TasksTab::MoveBar(const Quests& finished) {
  const float percentage = story->EpisodeCompletePercentage;
  // The percentage is capped for this comparison, so 120 counts as 100 and a full bar doesn't
  // start to move again.
  if (std::min(percentage, kFullBar) <= DayProgressSlider->Value()) {
    story->CompleteOwedEpisodes();
    // The bar needn't move. But if the player closed the list the last time while the bar was moving, a gift may still
    // be due.
    return CheckGiftBoxesProgress->CheckForRewardComplete();
  }
  // The boxes stay blocked if the last quest is among the finished ones or a reward is ready,
  // because a gift may follow when the bar stops.
  if (!IsLastQuest(finished) && !CheckGiftBoxesProgress->IsRewardReady()) ReleaseGiftBoxes();
  SliderParticles->SetActive(true);
  // From 40 to 60, for example, the bar moves for 0.75 seconds, rests for another 0.75, and then
  // the last step runs. If the popup closes before that, OnDisabled takes care of the owed
  // episodes.
  Tween::Sequence(this)
      .Append(
          Tween::Value(this, DayProgressSlider->Value(), percentage, kBarSeconds, [this](float now) { SetBar(now); })
              .SetEase(Ease::OutSine))
      .Interval(kPauseAfterBar)
      .OnComplete([this] {
        SliderParticles->SetActive(false);
        story->CompleteOwedEpisodes();
        CheckGiftBoxesProgress->CheckForRewardComplete();
      });
}

void TasksTab::ReleaseGiftBoxes() { CheckGiftBoxesProgress->TurnOffBlocker(); }

void TasksTab::SeatCompanion() {
  // With a viewport of 900 and rows of 640 in all, 260 is left and the companion is shown. With
  // rows of 700 just 200 is left, less than the 230 it needs, so it is hidden.
  const float room = TaskScroller->Viewport()->Height() - TaskScroller->Content()->Height();
  if (companion) companion->SetActive(room >= kCompanionHeight);
}

void TasksTab::SendCompanionAway() {
  if (companion) companion->Destroy();
}

void TasksTab::SetBar(float percentage) {
  DayProgressSlider->SetValue(percentage);
  // Reads the value back from the slider, so that picture and text agree with what the slider
  // holds. A value of 45.8 gives a fill of 0.458 and the text "45%", as the cast cuts off the
  // fraction.
  SliderImage->SetFill(DayProgressSlider->Value() / kFullBar);
  SliderValueText->SetPlain(Terms::Get("{0}%", {int(DayProgressSlider->Value())}));
}

Routine TasksTab::BringInNewRows() {
  newQuestsTaskItems = MakeRows(story->GetActiveQuests(QuestStateTypeEnum::New));
  // Ends the pause of the layout that SeeOffFinishedRows began. It must stand before the early
  // return, or the rows would keep their gaps when there are no new quests.
  verticalLayout->SetEnabled(true);
  if (newQuestsTaskItems.empty()) co_return;
  for (const Ref<TaskItem>& row : newQuestsTaskItems) {
    AudioManager::Play(UIAudioClipEnum::NewTaskAppearing);
    // From now on the quest counts as active, so the next build puts it among the ordinary rows
    // and doesn't play its entrance again.
    row->ActiveQuest->ChangeState(QuestStateTypeEnum::Active);
    row->PlayEnterAnimation();
  }
  co_await Seconds(kNewRowsEnterSeconds);
}

// Finished rows aren't included, since they are on their way out. Scrolling stops too, so the list
// can't be moved while rows enter and leave.
void TasksTab::SetInteraction(bool value) {
  TaskScroller->SetAxis(value ? Scroll::Axis::Vertical : Scroll::Axis::None);
  taskWatchAds->SetInteraction(value);
  for (const Rows* const rows : {&newQuestsTaskItems, &activeQuestsTaskItems}) {
    for (const Ref<TaskItem>& row : *rows) row->SetInteraction(value);
  }
}

void TasksTab::OnDownloadButtonClick() {
  // A second request during a running download just shows a message, and the list stays open.
  if (MyAssetBundleManager::instance->IsEpisodeDownloadRunning(MyAssetBundleManager::ActiveArea())) {
    return ToastMessageController::Show("Episode Download Already Running!");
  }
  TasksPopup->Close();
  if (auto* const popup = PopupManager::Instance->Show<AllBundleDownloadPopup>()) popup->SetSingleAreaDownload();
}

// Gives 0 until Build has set story.
int TasksTab::GetTotalCompletedTaskID() const { return story ? story->GetTotalCompletedTaskID() : 0; }

bool TasksTab::IsLastQuest(const Quests& finishedQuests) const {
  // One last quest among the finished ones is enough; an empty list gives false.
  return std::ranges::any_of(finishedQuests,
                             [&](const ActiveQuestPtr& quest) { return story->CheckIsLastQuest(*quest); });
}

bool TasksTab::DoRandomTask() {
  if (PayableRows().empty()) {
    Log::Info("No task for random task do.");
    return false;
  }
  // Completes the task directly instead of going through the button as Tutorial_OnTaskButtonClick
  // does. The result tells the caller whether there was a task to complete.
  Random::Pick(PayableRows())->CompleteTask();
  return true;
}

void TasksTab::Tutorial_OnTaskButtonClick() {
  // With nothing to pay, the list closes, so the tutorial doesn't wait for a button that isn't
  // there. Otherwise the first payable row acts as if it had been pressed, with the effect first.
  if (PayableRows().empty()) return TasksPopup->Close();
  PayableRows().front()->PlayClickEffectDirect();
  PayableRows().front()->OnTaskButtonClick();
}
