#pragma once

#include <string_view>

#include <optional>
#include <vector>
#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The two films of the first hour: before level 1, and on the first return from it.
enum class StoryFilm { Arrival, Homecoming };

// Quests, cutscenes and films.
class StoryPort : public Port<StoryPort, PortIs::Awaited> {
 public:
  // In stars, for each running quest; none for one without an active task.
  virtual std::vector<std::optional<int>> ActiveTaskCosts() const { return {}; }
  virtual bool IsLastQuestFinished() const { return false; }
  virtual void ShowTasksPopup(std::string_view /*tab*/) {}
  // Of the tasks popup that is open.
  virtual void SetTasksTutorialMode() {}
  virtual void ClearNoStarFlag() {}
  // Among the active quests: those that are completed or have ended.
  virtual int CountDoneQuests() const { return 0; }
  virtual bool IsActiveEpisodeEndOfArea() const { return false; }

  virtual bool IsAnyCutsceneRunning() const { return false; }
  // The quest manager of the process, and the quest controller of the main scene.
  virtual bool AreQuestsReady() const { return true; }
  virtual bool IsQuestControllerReady() const { return true; }
  // Hands the named timers to the quest controller of this main scene.
  virtual void RebindTimeEntries() {}
  virtual void ActivateNextQuest() {}

  virtual void PlayFilm(StoryFilm /*film*/, Callback<> done) { done(); }
  // A missing cutscene has ended at once.
  virtual void PlayCutsceneByName(std::string_view /*name*/, Callback<> done) { done(); }
  // Shows a random group of speech bubbles for a verdict on the last levels. False, without a call of `done`, when
  // there is none.
  virtual bool ShowSpeechGroup(std::string_view /*verdict*/, Callback<> /*done*/) { return false; }

  // For as long as the handlers' owners live: a cutscene starts (true) or ends; an episode is complete.
  struct CompletedEpisode {
    int activeEpisodeNo = 0;
    bool isEndOfArea = false;
  };
  virtual void ListenToCutscenes(Callback<bool> /*handler*/) {}
  virtual void ListenToEpisodes(Callback<const CompletedEpisode&> /*handler*/) {}
  // Opens MansionEpisodeCompletePopup for the episode that was reported last.
  virtual void ShowEpisodeComplete() {}
  // Ends all cutscenes of this main scene, for who skips the introduction.
  virtual void DestroyCutsceneManager() {}

  // -1 for none.
  virtual int GetActiveQuest() const { return -1; }
  virtual bool IsFirstQuestOfGivenQuestIDArea(int /*quest*/) const { return false; }
  virtual int GetEpisodeIDOfQuest(int /*quest*/) const { return -1; }
  // The saved data has been replaced: the quest manager and the quest controller save nothing until they have read it
  // again, which ReinitQuests has them do, in this order.
  virtual void HoldQuestSaves() {}
  virtual void ReinitQuests() {}
};
