#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Moves the camera to the position "XPos", "YPos", and changes its size to "OrthoSize". With "ResetData", moves the
// camera back instead.
class CameraSetCommand final : public CutsceneCommand, public ILastingCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  // Adds the three numbers to the camera's present position and size, instead of replacing these.
  void ExecuteInstant() override;
  Part Changes() const override { return Part::Camera; }
  bool BringsStageBack() const override { return resetData; }

 private:
  Vec3 position;
  float orthoSize = 0;
  bool resetData = false;
};
