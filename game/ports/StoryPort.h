#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The quests of the story, and their tasks.
class StoryPort : public Port<StoryPort> {
 public:
  // True if the player has finished the whole story.
  virtual bool IsStoryOver() const { return false; }
  virtual void ShowTasksPopup(std::string_view /*tab*/) {}
  // Lets the player leave the open tasks popup only by paying for a task.
  virtual void SetTasksTutorialMode() {}
  // Returns how many of the active quests are completed or have ended.
  virtual int CountDoneQuests() const { return 0; }
  virtual bool IsActiveEpisodeEndOfArea() const { return false; }

  // These two tell whether the saved quests are loaded. The second also needs the main scene, because it asks the quest
  // controller there.
  virtual bool AreQuestsReady() const { return true; }
  virtual bool IsQuestControllerReady() const { return true; }
  // Connects the running timers of tasks to the quest controller. Call this each time the main scene has loaded.
  virtual void RebindTimeEntries() {}
  // Plays the scenes that are due, then starts the next quest.
  virtual void ActivateNextQuest() {}

  struct CompletedEpisode {
    int activeEpisodeNo = 0;
    bool isEndOfArea = false;
  };
  // Calls `handler` whenever the player completes an episode, until the handler's owner is gone. Call this after each
  // load of the main scene.
  virtual void ListenToEpisodes(Callback<const CompletedEpisode&> /*handler*/) {}
  // Opens MansionEpisodeCompletePopup for the episode that was completed last.
  virtual void ShowEpisodeComplete() {}

  // Returns the highest id of all finished and accepted quests. 0 outside the main scene.
  virtual int GetTotalCompletedTaskID() const { return 0; }
  // Returns the id of the active quest, or -1 if there is none.
  virtual int GetActiveQuest() const { return -1; }
  virtual bool IsFirstQuestOfGivenQuestIDArea(int /*quest*/) const { return false; }
  virtual int GetEpisodeIDOfQuest(int /*quest*/) const { return -1; }
  // Call these two, in this order, when the saved records were replaced. The first keeps the quests from saving, or
  // they would overwrite the new records. The second loads the new records and lets the quests save again.
  virtual void HoldQuestSaves() {}
  virtual void ReinitQuests() {}
};
