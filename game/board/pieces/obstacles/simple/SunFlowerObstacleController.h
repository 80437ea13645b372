#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

class SpriteView;

// Never leaves the board: every hit sends one flower to the goal, for as long as that wants any.
class SunFlowerObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<SunFlowerObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // The event of the clip at which the flower leaves.
  void OnSunFlowerRelease();
  void ResetTemporaryCommit();
  void OnUseEnded() override;

  Ref<SpriteView> SunFlowerSprite;

 private:
  static constexpr int kNoCommit = -1;

  // The flower counts as on its way from the hit on.
  int lastCommitGuid = kNoCommit;
};
