#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class RibbonObstacleView final : public AnimatedObstacleView {};

// A ribbon with up to four layers. When its last layer is removed, the ribbons beside it disappear with all their
// layers. So do the ribbons beside those.
class RibbonObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<RibbonObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void TriggerRibbonAround();
  static void TriggerNeighbourRibbon(SquarePos position);
  void OnMouseDown() override;

  TemplatePtr RibbonParticleTemplate;
};
