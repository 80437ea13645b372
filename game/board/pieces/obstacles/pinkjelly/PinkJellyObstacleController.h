#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class PinkJellyObstacleView final : public AnimatedObstacleView {
 public:
  void PlayPinkJellyAudio() const;
  void PlayFlower1Audio() const;
  void PlayFlower2Audio() const;
  void PlayBeeAudio() const;

 private:
  bool IdlesOutOfStep(ObstacleItemType type) const override { return type == ObstacleItemType::PinkJelly6; }
};

// Six layers: three of jelly, two flowers and a bee, which stays until the hit after its own. The square is locked
// while a layer comes off, so that the pieces that break beside it meanwhile take no second one.
class PinkJellyObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<PinkJellyObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void CreateBee();
  void AnimateContaienrPinkJellyClick();
  void OnMouseDown() override;

  TemplatePtr PinkJellyParticleTemplate;
  TemplatePtr beeTemplate;
  // A bee is due at the next hit.
  bool beeBuffer = false;

 private:
  void PlayHitSound() const;
};
