/*
 * Declares the object that stands between the cloud save and the story managers. It holds
 * references to those managers and a counter, and keeps no story progress itself.
 */
#pragma once

#include "engine/objects/Description.h"
#include "game/ports/SavedStoryPort.h"

class MansionCharacterAboutManager;
class MyQuestManager;
class QuestTaskDataManager;

// Lets the cloud save read and change the story, through SavedStoryPort. Works in every scene, because the progress is
// also saved during a level.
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
  bool IsRoomUnfinished(int area) const override;
  void MergeInterruptedLook(const std::string& key,
                            const std::function<std::string(const std::string&)>& merge) override;
  // The number doesn't go down while the object lives. To learn whether a merge made the running
  // cutscene outdated, compare the values from before and after it.
  int CountOutdatedScenes() const override { return outdatedScenes; }
  void DropGuestPicture(const std::string& choiceKey) override;
  void ShowRestoredRoom(int area) override;
  void SkipIntroduction() override;
  void RefreshActiveArea() override;
  void ForgetStory() override;

 private:
  // These three are filled by injection, as listed in Describe. The methods rely on them being
  // set.
  Ref<MyQuestManager> quests;
  Ref<QuestTaskDataManager> storyData;
  Ref<MansionCharacterAboutManager> characters;
  // MergeOwedScenes adds one when the running cutscene was owed before the merge and isn't
  // afterwards.
  int outdatedScenes = 0;
};
