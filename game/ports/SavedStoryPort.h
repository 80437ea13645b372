#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/ports/Port.h"

struct KovrinQuestsData;

// What the cloud save and the deletion of a player need from the story.
class SavedStoryPort : public Port<SavedStoryPort> {
 public:
  // These two write the rooms and the choices of the loaded episodes to the local store. Their newest state may be only
  // in memory.
  virtual void StoreRooms() {}
  virtual void StoreChoices() {}
  // Returns the ids of all tasks in an area, in the story's order. Empty if this version of the game does not have the
  // area.
  virtual std::vector<int> TasksOfArea(int /*area*/) const { return {}; }
  // Returns the tasks that are paid for in a saved record: their ids, with their prices in stars.
  virtual std::map<int, int> PaidTasks(const KovrinQuestsData& /*record*/) const { return {}; }

  // Returns the scenes of the story that are due but not watched yet, as a text for the cloud save. `before` is this
  // text after the last sync. Empty if there are no such scenes and `before` is empty.
  virtual std::string OwedScenes(const std::string& /*before*/) const { return {}; }
  // Merges the text of another device. Scenes that either device has watched since the last sync are no longer due.
  virtual void MergeOwedScenes(const std::string& /*theirs*/, const std::string& /*before*/) {}
  // Forgets all scenes that are due. For a guest who signs in to an account that has already watched them.
  virtual void DropOwedScenes() {}
  // True if the choice stored under `key` belongs to a scene that this device has not played to its end.
  virtual bool IsChoiceUnfinished(const std::string& /*key*/) const { return false; }
  // True if the player has paid for a task in this area, but this device has not played its scene to its end.
  virtual bool IsRoomUnfinished(int /*area*/) const { return false; }
  // Call this when a room or a choice is merged. While a scene runs, this device also keeps the text from before the
  // running command, and restores it if the game is closed. `merge` returns the merged text for that earlier text.
  virtual void MergeInterruptedLook(const std::string& /*key*/,
                                    const std::function<std::string(const std::string&)>& /*merge*/) {}
  // Returns how often a merge has found that the running scene was already watched on another device. The game must
  // restart when this number grows.
  virtual int CountOutdatedScenes() const { return 0; }

  // Call this when a merge has brought the choice for a task that was not done on this device. If the task changes the
  // guest's look, deletes the stored picture of the guest, which shows the old look.
  virtual void DropGuestPicture(const std::string& /*choiceKey*/) {}
  // Call this when a merge has replaced the area's stored states. Updates its room if it is loaded.
  virtual void ShowRestoredRoom(int /*area*/) {}
  // Marks the opening and its hints as seen. Call this for a player who has got further on another device.
  virtual void SkipIntroduction() {}
  virtual void RefreshActiveArea() {}

  // Puts the story back to the first episode, without quests and known characters. Until the game restarts, nothing of
  // the story is saved.
  virtual void ForgetStory() {}
};
