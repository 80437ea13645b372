#pragma once

#include <optional>
#include <string_view>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The rooms of the manor on the main screen, and the make-overs in them. An area and its episode have the same number.
class MansionPort : public Port<MansionPort> {
 public:
  // True if the player can use the story's room now. False while an episode's final show plays, during a visit to an
  // earlier room, and while the choice panel is open.
  virtual bool CanUseRoom() const { return false; }
  // True while the player chooses how a thing or a guest will look, and while the confirmed choice plays.
  virtual bool IsChoiceOpen() const { return false; }
  // True while the game skips a make-over task for the player.
  virtual bool IsTaskSkipRunning() const { return false; }

  virtual bool IsAreaDataReady() const { return true; }
  virtual bool IsItemDataReady() const { return true; }
  virtual void GenerateInitialEpisode() {}
  // Shows a new player an arrow that points to the first task, or to the play button.
  virtual void ProcessTasks() {}
  // Things in the room ignore touches until EnableInteraction is called with the same key.
  virtual void DisableInteraction(std::string_view /*key*/) {}
  virtual void EnableInteraction(std::string_view /*key*/) {}

  // Returns the episode whose room is on the screen. nullopt outside the main scene.
  virtual std::optional<int> ShownEpisode() const { return std::nullopt; }
  virtual void RemoveFromViewSetter(int /*area*/) {}
  // Call this when the story has reached `area`. Shows its room at once, and ends a visit to an earlier one.
  virtual void OpenEpisodeRoom(int /*area*/) {}
  virtual void RefreshCutsceneCollection() {}
  virtual void OpenCurrentEpisode() {}
  // Closes the choice panel, as its close button does. Returns false if no choice is open. While a confirmed choice
  // plays, returns true and does nothing.
  virtual bool CloseChoices() { return false; }
  // Calls `handler` with true when the player starts to choose a look, and with false at the end. Stops when the
  // handler's owner is gone.
  virtual void ListenToSkinSelection(Callback<bool> /*handler*/) {}
  // Like CutscenePort::IsAnyCutsceneRunning, but false during films.
  virtual bool IsAnyCutsceneRunning() const { return false; }
};
