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

// Pink jelly with up to six layers: a bee on top, then two flowers, then three layers of jelly. The bee flies off one
// hit after its own layer was removed.
// The square is locked while a layer is removed. Otherwise the pieces that break beside it at the same time would
// remove another layer.
class PinkJellyObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<PinkJellyObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void CreateBee();
  void AnimateContaienrPinkJellyClick();
  void OnMouseDown() override;

  TemplatePtr PinkJellyParticleTemplate;
  TemplatePtr beeTemplate;
  // True if a bee flies off with the next hit.
  bool beeBuffer = false;

 private:
  void PlayHitSound() const;
};
