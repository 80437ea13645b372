#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Shows a hidden picture that the player rubs clean. The picture is a clue in the story, so a fast-forward pauses for
// it.
class ScratchPicture final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void ProcessCommandData() override { taskId = commandData.GetIntParam("TaskID"); }
  void Execute() override;
  void ExecuteInstant() override { Complete(); }

 private:
  int taskId = 0;
};
