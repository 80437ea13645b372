#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Starts the hands-on task "PlayableSpineId" of the main task "MainTaskId", and waits until the player has done it.
// Does so even if the cutscene is being skipped.
class SpineInteractableTaskPlayCommand final : public CutsceneCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Execute(); }

 private:
  int MainTaskID = 0;
  int PlayableSpineId = 0;
};
