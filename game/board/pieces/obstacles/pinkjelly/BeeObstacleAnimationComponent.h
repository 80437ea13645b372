#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/time/Ease.h"
#include "game/board/core/animation/BaseAnimationComponent.h"

// A bee that leaves the board as soon as it appears, each one towards the next corner, and ends in the pool.
class BeeObstacleAnimationComponent final : public BaseAnimationComponent {
 public:
  using Path = std::vector<Vec3>;

  static inline int pathIndex = 0;

  static void Describe(Description<BeeObstacleAnimationComponent>& type);

  void OnEnabled() override;
  void OnUseEnded() override { isFinished = true; }

  // Looks to the right when it is not turned.
  Ref<GameObject> beeObject;
  float speed = 10;
  Ease curveEaseType = Ease::InSine;
  // The first waypoints, from where it appears.
  Path topLeftPath, topRightPath, bottomLeftPath, bottomRightPath;

 private:
  Path NextPath() const;
  void KeepUpright();

  bool isFinished = true;
};
