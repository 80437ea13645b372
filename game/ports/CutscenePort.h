#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The two films at the beginning of the story. Arrival plays before level 1, and Homecoming when the player first comes
// home from it.
enum class StoryFilm { Arrival, Homecoming };

// The cutscenes and films of the main scene.
class CutscenePort : public Port<CutscenePort> {
 public:
  // True while a cutscene or a film plays.
  virtual bool IsAnyCutsceneRunning() const { return false; }
  // Calls `handler` with true when a cutscene starts, and with false when it ends. Stops when the handler's owner is
  // gone.
  virtual void ListenToCutscenes(Callback<bool> /*handler*/) {}
  virtual void PlayFilm(StoryFilm /*film*/, Callback<> done) { done(); }
  // Calls `done` at the end, or at once if there is no such cutscene.
  virtual void PlayCutsceneByName(std::string_view /*name*/, Callback<> done) { done(); }
  // Ends all cutscenes, and plays no more until the main scene is loaded again. For developers who skip the
  // introduction.
  virtual void DestroyCutsceneManager() {}
};
