#pragma once

#include "engine/draw/Sprite.h"
#include "engine/time/Routine.h"
#include "game/meta/quests/engine/ActiveQuestData.h"
#include "game/shell/widgets/BaseMainTab.h"

class Column;
class EpisodeGiftBoxDetail;
class GameLocalizedLabelUI;
class Image;
class MyQuestManager;
class QuestTaskController;
class RateUsTask;
class Scroll;
class Slider;
class TaskItem;
class TaskWatchAdStar;
class TaskWatchAds;
class TasksPopup;
class Template;
class Text;
struct Touch;

// The task list. It accepts finished quests, raises the episode's bar for them, and makes new quests Active.
class TasksTab final : public BaseMainTab {
 public:
  using Quests = std::vector<ActiveQuestPtr>;

  static void Describe(Description<TasksTab>& type);

  void SetInteraction(bool value) override;
  void OnOpenedByTabClick() override;
  void OnDownloadButtonClick();
  int GetTotalCompletedTaskID() const;
  bool IsLastQuest(const Quests& finishedQuests) const;
  // For developers. Pays a random task of the list. Returns false if there is none.
  bool DoRandomTask();
  // Presses the button of the first row, as a tutorial does.
  void Tutorial_OnTaskButtonClick();

  void OnStart() override { Rebuild(); }
  void OnUpdate() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  using Rows = std::vector<Ref<TaskItem>>;

  void Rebuild();
  void OnQuestsReloaded();
  Routine Build();
  void ShowEpisode();
  void ShowPicture(int area);
  void ShowCaption(int episodeNo);
  void ShowDownload(int area);
  void ShowComingSoon();
  void SettleWithoutList();
  Routine ShowList();
  Rows MakeRows(const Quests& quests);
  Routine SeeOffFinishedRows();
  void MoveBar(const Quests& finished);
  void SetBar(float percentage);
  void SeatCompanion();
  void SendCompanionAway();
  Routine BringInNewRows();
  void NoteEarlyPress(const Touch& touch);
  void PayEarlyPress();
  const Rows& PayableRows() const { return activeQuestsTaskItems.empty() ? newQuestsTaskItems : activeQuestsTaskItems; }

  void ReleaseGiftBoxes();

  Ref<MyQuestManager> quests;
  Ref<QuestTaskController> story;
  Ref<EpisodeGiftBoxDetail> CheckGiftBoxesProgress;
  Ref<::TasksPopup> TasksPopup;
  Ref<GameObject> SliderParticles;
  Ref<Text> SliderValueText;
  Ref<Slider> DayProgressSlider;
  Ref<Image> SliderImage;
  std::shared_ptr<const Template> TaskItemTemplate;
  Ref<Scroll> TaskScroller;
  Ref<Column> verticalLayout;
  Ref<GameObject> NewStoriesArea;
  Ref<GameObject> DownloadArea;
  Ref<Text> DownloadAreaItemText;
  Ref<GameObject> DownloadAreaText;
  Ref<GameLocalizedLabelUI> DayText;
  Ref<Text> AreaNameText;
  Ref<Image> EpisodeImage;
  SpritePtr CommingSoonSprite;
  SpritePtr DownloadSprite;
  Ref<TaskWatchAds> taskWatchAds;
  Ref<TaskWatchAdStar> taskStarWatchAds;
  Ref<RateUsTask> rateUsTask;
  // A cat below the list. It is only visible if the list is short.
  Ref<GameObject> companion;

  Rows finishedQuestsTaskItems;
  Rows newQuestsTaskItems;
  Rows activeQuestsTaskItems;
  Running building;
  // The row whose button the player has pressed while the list was still being built. Its task is paid as soon as the
  // list is ready.
  Ref<TaskItem> pressedEarly;
  // The finger that is still on the button of `pressedEarly`.
  std::optional<int> earlyFinger;
  // True if another tab was open when the list should have been built. It is then built when the player opens this tab.
  bool isPostponed = false;
};
