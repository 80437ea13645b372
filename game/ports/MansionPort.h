#pragma once

#include <optional>
#include <string_view>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// Areas, episodes, the map and make-overs.
class MansionPort : public Port<MansionPort> {
 public:
  // The room is there for the player to go about, and not taken by a reveal, a visit or the choice panel.
  virtual bool CanUseRoom() const { return false; }
  // The player is choosing a look, or a confirmed one plays.
  virtual bool IsChoiceOpen() const { return false; }
  // The player is skipping a task of a make-over.
  virtual bool IsTaskSkipRunning() const { return false; }

  virtual bool IsAreaDataReady() const { return true; }
  virtual bool IsItemDataReady() const { return true; }
  virtual void GenerateInitialEpisode() {}
  // Lets the make-over task list work out what it shows.
  virtual void ProcessTasks() {}
  // The things on the map take no touches while any key holds.
  virtual void DisableInteraction(std::string_view /*key*/) {}
  virtual void EnableInteraction(std::string_view /*key*/) {}

  // The episode that the make-over manager shows; none while there is no such manager.
  virtual std::optional<int> ShownEpisode() const { return std::nullopt; }
  virtual void RemoveFromViewSetter(int /*area*/) {}
  // Opens the episode in its room view, without the reveal.
  virtual void OpenEpisodeRoom(int /*area*/) {}
  virtual void RefreshCutsceneCollection() {}
  virtual void OpenCurrentEpisode() {}
  // As the choice panel's close button does; false when no choice is open or playing.
  virtual bool CloseChoices() { return false; }
  // For as long as the handler's owner lives: the choice of a skin begins (true) or ends.
  virtual void ListenToSkinSelection(Callback<bool> /*handler*/) {}
  // As the map's choice controller sees it.
  virtual bool IsAnyCutsceneRunning() const { return false; }
};
