#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

class SpriteView;

// A sunflower. Every hit sends a flower to the goal, as long as the goal needs more. The sunflower is never removed.
class SunFlowerObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<SunFlowerObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Called by the clip of the hit when the flower flies off.
  void OnSunFlowerRelease();
  void ResetTemporaryCommit();
  void OnUseEnded() override;

  Ref<SpriteView> SunFlowerSprite;

 private:
  static constexpr int kNoCommit = -1;

  // The goal expects a flower from the moment of the hit. This is the id of the flower that has not left yet.
  int lastCommitGuid = kNoCommit;
};
