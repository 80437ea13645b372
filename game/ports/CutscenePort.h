#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The two films of the first hour: before level 1, and on the first return from it.
enum class StoryFilm { Arrival, Homecoming };

// The cutscenes and films of the main scene.
class CutscenePort : public Port<CutscenePort> {
 public:
  // Or a film, which covers the screen as well.
  virtual bool IsAnyCutsceneRunning() const { return false; }
  // For as long as the handler's owner lives: a cutscene starts (true) or ends.
  virtual void ListenToCutscenes(Callback<bool> /*handler*/) {}
  virtual void PlayFilm(StoryFilm /*film*/, Callback<> done) { done(); }
  // A missing cutscene has ended at once.
  virtual void PlayCutsceneByName(std::string_view /*name*/, Callback<> done) { done(); }
  // Ends all cutscenes of this main scene, for who skips the introduction.
  virtual void DestroyCutsceneManager() {}
};
