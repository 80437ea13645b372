#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// The player rubs a picture clean; the scene goes on when he has seen it. It is a clue, so a fast-forward stops here.
class ScratchPicture final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void ProcessCommandData() override { taskId = commandData.GetIntParam("TaskID"); }
  void Execute() override;
  void ExecuteInstant() override { Complete(); }

 private:
  int taskId = 0;
};
