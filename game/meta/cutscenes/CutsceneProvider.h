#pragma once

#include "game/ports/CutscenePort.h"

// Lets lower floors play the cutscenes and films of the main scene, through CutscenePort.
class CutsceneProvider : public Tracked, public CutscenePort {
 public:
  void Initialize() { Provide(this); }

  bool IsAnyCutsceneRunning() const override;
  void ListenToCutscenes(Callback<bool> handler) override;
  void PlayFilm(StoryFilm film, Callback<> done) override;
  void PlayCutsceneByName(std::string_view name, Callback<> done) override;
  void DestroyCutsceneManager() override;
};
