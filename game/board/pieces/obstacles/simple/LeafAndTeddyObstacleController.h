#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

// Up to three leaves that cover a square. The last leaf plays one of two idle animations.
class LeafAndTeddyObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<LeafAndTeddyObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void AnimateObstacleDestroy();
  TemplatePtr GetObstacleParticleTemplate(ObstacleItemType type) const;
  void PlayRandomIfState1();
  void PlayClickAnimation();
  void OnMouseDown() override { PlayClickAnimation(); }

  Ref<Animator> _Animator;
  TemplatePtr LeafAndTeddy3Template;
  TemplatePtr LeafAndTeddy2Template;
  TemplatePtr LeafAndTeddy1Template;
  std::string RandomAnim1Name;
  std::string RandomAnim2Name;
  std::string CurrentSelected;
  // The layer that was hit last.
  ObstacleItemType CurrentObstalceType = ObstacleItemType::None;
};
