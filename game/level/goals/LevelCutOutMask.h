#pragma once

#include "game/board/core/level/BoardRoles.h"

class MultiBoardMaskHandler;
class Rect;

// Keeps `TargetRect` on the part of the screen that shows the active area of the board.
class LevelCutOutMask final : public BoardManager<LevelCutOutMask>, public I_LevelCutOut {
 public:
  static void Describe(Description<LevelCutOutMask>& type);

  void ApplyMask(int boardAreaId) override;
  void ApplyByCalculation() override;
  void TurnOnOffMaskCanvas(bool on) override;

 private:
  Ref<Rect> TargetRect;
  Ref<GameObject> MaskCanvas;
  Ref<MultiBoardMaskHandler> MaskHandler;
};
