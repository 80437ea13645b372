#pragma once

#include "engine/motion/Tween.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Waits for as many seconds as the parameter "Duration" says. This is game time, which passes faster during a
// fast-forward.
class CutsceneWait final : public CutsceneCommand {
 public:
  void ProcessCommandData() override { _duration = commandData.GetOptionalFloatParam("Duration", 0); }
  void Execute() override;
  void ExecuteInstant() override;
  void ExecutePromo() override { Execute(); }
  void Skip() override { ExecuteInstant(); }

 private:
  float _duration = 0;
  Tween s;
};
