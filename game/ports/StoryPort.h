#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The quests of the story.
class StoryPort : public Port<StoryPort> {
 public:
  // The player has seen it all.
  virtual bool IsStoryOver() const { return false; }
  virtual void ShowTasksPopup(std::string_view /*tab*/) {}
  // Of the tasks popup that is open.
  virtual void SetTasksTutorialMode() {}
  // Among the active quests: those that are completed or have ended.
  virtual int CountDoneQuests() const { return 0; }
  virtual bool IsActiveEpisodeEndOfArea() const { return false; }

  // The quest manager of the process, and the quest controller of the main scene.
  virtual bool AreQuestsReady() const { return true; }
  virtual bool IsQuestControllerReady() const { return true; }
  // Hands the named timers to the quest controller of this main scene.
  virtual void RebindTimeEntries() {}
  virtual void ActivateNextQuest() {}

  // For as long as the handler's owner lives: an episode is complete.
  struct CompletedEpisode {
    int activeEpisodeNo = 0;
    bool isEndOfArea = false;
  };
  virtual void ListenToEpisodes(Callback<const CompletedEpisode&> /*handler*/) {}
  // Opens MansionEpisodeCompletePopup for the episode that was reported last.
  virtual void ShowEpisodeComplete() {}

  // The highest id among the finished and accepted quests; 0 without a main scene.
  virtual int GetTotalCompletedTaskID() const { return 0; }
  // -1 for none.
  virtual int GetActiveQuest() const { return -1; }
  virtual bool IsFirstQuestOfGivenQuestIDArea(int /*quest*/) const { return false; }
  virtual int GetEpisodeIDOfQuest(int /*quest*/) const { return -1; }
  // The saved data has been replaced: the quest manager and the quest controller save nothing until they have read it
  // again, which ReinitQuests has them do, in this order.
  virtual void HoldQuestSaves() {}
  virtual void ReinitQuests() {}
};
