/*
 * Switches the mask canvas on and fits the target rect to the window that the mask handler holds.
 * The fit is made with anchors, so it is relative to the parent.
 */
#include "game/level/goals/LevelCutOutMask.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/board/core/areas/MultiBoardMaskHandler.h"

REGISTER(LevelCutOutMask);

void LevelCutOutMask::Describe(Description<LevelCutOutMask>& type) {
  type.Field("TargetRect", &LevelCutOutMask::TargetRect)
      .Field("MaskCanvas", &LevelCutOutMask::MaskCanvas)
      .Field("MaskHandler", &LevelCutOutMask::MaskHandler);
}

void LevelCutOutMask::ApplyMask(int /*boardAreaId*/) {
  TurnOnOffMaskCanvas(true);
  ApplyByCalculation();
}

void LevelCutOutMask::ApplyByCalculation() {
  // Right and top are used as positions of the far corner, not as distances from the far edges.
  const Margins& window = MaskHandler->BoardAreaGetMaskSize;
  TargetRect->SetAnchors({{window.left, window.bottom}, {window.right, window.top}});
}

void LevelCutOutMask::TurnOnOffMaskCanvas(bool on) { MaskCanvas->SetActive(on); }
