#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/ports/Port.h"

struct KovrinQuestsData;

// What the cloud save and the deletion of the player's data need of the story.
class SavedStoryPort : public Port<SavedStoryPort> {
 public:
  // What the loaded episodes hold in memory goes into the store.
  virtual void StoreRooms() {}
  virtual void StoreChoices() {}
  // The ids of all tasks of an area's quests, in the story's order.
  virtual std::vector<int> TasksOfArea(int /*area*/) const { return {}; }
  // What has been paid for in a saved record: the tasks' ids, with their stars.
  virtual std::map<int, int> PaidTasks(const KovrinQuestsData& /*record*/) const { return {}; }

  // The scenes that are due and have not been watched, for the copy; empty when there never were any. A merge takes
  // the copy's, of which `before` is what this device last knew: what either has watched since is told nowhere again.
  virtual std::string OwedScenes(const std::string& /*before*/) const { return {}; }
  virtual void MergeOwedScenes(const std::string& /*theirs*/, const std::string& /*before*/) {}
  // He has watched them elsewhere.
  virtual void DropOwedScenes() {}
  // Whether the choice stored under that key is part of a scene that has not come to its end here.
  virtual bool IsChoiceUnfinished(const std::string& /*key*/) const { return false; }
  // How often a merge has found that what was running here had been watched elsewhere. The game then begins anew.
  virtual int CountOutdatedScenes() const { return 0; }

  // The area's stored states have been replaced: its room, if it is loaded, takes them.
  virtual void ShowRestoredRoom(int /*area*/) {}
  // The player has played on elsewhere, and needs neither the opening nor its hints.
  virtual void SkipIntroduction() {}
  virtual void RefreshActiveArea() {}

  // Back to the first episode, without quests or acquaintances. Nothing of the story is saved until the restart.
  virtual void ForgetStory() {}
};
