#pragma once

#include "engine/objects/Description.h"
#include "game/ports/SavedStoryPort.h"

class MansionCharacterAboutManager;
class MyQuestManager;
class QuestTaskDataManager;

// Answers in every scene: the progress is also saved while a level is played.
class SavedStoryProvider final : public Tracked, public SavedStoryPort {
 public:
  static void Describe(Description<SavedStoryProvider>& type);
  SavedStoryProvider() { Provide(this); }

  void StoreRooms() override;
  void StoreChoices() override;
  std::vector<int> TasksOfArea(int area) const override;
  std::map<int, int> PaidTasks(const KovrinQuestsData& record) const override;
  std::string OwedScenes(const std::string& before) const override;
  void MergeOwedScenes(const std::string& theirs, const std::string& before) override;
  void DropOwedScenes() override;
  bool IsChoiceUnfinished(const std::string& key) const override;
  int CountOutdatedScenes() const override { return outdatedScenes; }
  void ShowRestoredRoom(int area) override;
  void SkipIntroduction() override;
  void RefreshActiveArea() override;
  void ForgetStory() override;

 private:
  Ref<MyQuestManager> quests;
  Ref<QuestTaskDataManager> storyData;
  Ref<MansionCharacterAboutManager> characters;
  int outdatedScenes = 0;
};
