#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Moves the camera to "XPos", "YPos" and "OrthoSize", or with "ResetData" back.
class CameraSetCommand final : public CutsceneCommand, public ILastingCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  // Adds the three numbers to what the camera has.
  void ExecuteInstant() override;
  Part Changes() const override { return Part::Camera; }
  bool BringsStageBack() const override { return resetData; }

 private:
  Vec3 position;
  float orthoSize = 0;
  bool resetData = false;
};
