#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/time/Ease.h"
#include "game/board/core/animation/BaseAnimationComponent.h"

// A bee that flies off the board as soon as it appears, and then goes back to the pool. The bees fly towards the four
// corners of the screen in turn.
class BeeObstacleAnimationComponent final : public BaseAnimationComponent {
 public:
  using Path = std::vector<Vec3>;

  static inline int pathIndex = 0;

  static void Describe(Description<BeeObstacleAnimationComponent>& type);

  void OnEnabled() override;
  void OnUseEnded() override { isFinished = true; }

  // Its picture looks to the right when it is not turned.
  Ref<GameObject> beeObject;
  float speed = 10;
  Ease curveEaseType = Ease::InSine;
  // The first points of the ways to the four corners, relative to where the bee appears.
  Path topLeftPath, topRightPath, bottomLeftPath, bottomRightPath;

 private:
  Path NextPath() const;
  void KeepUpright();

  bool isFinished = true;
};
