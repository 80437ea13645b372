#pragma once

#include "engine/objects/Description.h"
#include "game/ports/StoryPort.h"

class MyQuestManager;
class PopupManager;
class QuestTaskDataManager;

// Lets lower layers ask about the quests, and control them. Lives as long as the process, so it also works in a level,
// where there is no QuestTaskController.
class StoryProvider final : public Tracked, public StoryPort {
 public:
  static void Describe(Description<StoryProvider>& type);
  void Initialize();

  bool IsStoryOver() const override;
  void ShowTasksPopup(std::string_view tab) override;
  void SetTasksTutorialMode() override;
  int CountDoneQuests() const override;
  bool IsActiveEpisodeEndOfArea() const override;
  bool AreQuestsReady() const override;
  bool IsQuestControllerReady() const override;
  void RebindTimeEntries() override;
  void ActivateNextQuest() override;
  void ListenToEpisodes(Callback<const CompletedEpisode&> handler) override;
  void ShowEpisodeComplete() override;
  int GetTotalCompletedTaskID() const override;
  int GetActiveQuest() const override;
  bool IsFirstQuestOfGivenQuestIDArea(int quest) const override;
  int GetEpisodeIDOfQuest(int quest) const override;
  void HoldQuestSaves() override;
  void ReinitQuests() override;

 private:
  Ref<MyQuestManager> quests;
  Ref<QuestTaskDataManager> storyData;
  Ref<PopupManager> popups;
  int completedEpisodeNo = 0;
};
