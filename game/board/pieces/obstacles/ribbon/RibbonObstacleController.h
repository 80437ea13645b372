#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class RibbonObstacleView final : public AnimatedObstacleView {};

// A bow of up to four layers. When its last one goes, the bows beside it pop whatever their layers, and theirs in turn.
class RibbonObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<RibbonObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void TriggerRibbonAround();
  static void TriggerNeighbourRibbon(SquarePos position);
  void OnMouseDown() override;

  TemplatePtr RibbonParticleTemplate;
};
