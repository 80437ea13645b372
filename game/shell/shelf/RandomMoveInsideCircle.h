#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Lets its object wander within a circle of the world.
class RandomMoveInsideCircle final : public Component {
 public:
  static void Describe(Description<RandomMoveInsideCircle>& type);

  void OnEnabled() override;
  void OnDisabled() override { StopAll(); }

 private:
  Routine Wander();

  float circleRadious = 0;
  // Seconds for each move.
  float moveSpeed = 1;
  // The centre; (0, 0) stands for where the object is first enabled.
  Vec2 myPosition;
};
