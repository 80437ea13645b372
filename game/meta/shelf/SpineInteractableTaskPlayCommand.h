#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Has the player do a hands-on task, also in a cutscene that is being skipped. Parameters: MainTaskId, PlayableSpineId.
class SpineInteractableTaskPlayCommand final : public CutsceneCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Execute(); }

 private:
  int MainTaskID = 0;
  int PlayableSpineId = 0;
};
