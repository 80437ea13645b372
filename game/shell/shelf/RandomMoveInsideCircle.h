#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Moves its object around within a circle, to one random point after the other.
class RandomMoveInsideCircle final : public Component {
 public:
  static void Describe(Description<RandomMoveInsideCircle>& type);

  void OnEnabled() override;
  void OnDisabled() override { StopAll(); }

 private:
  Routine Wander();

  float circleRadious = 0;
  // How many seconds each move takes.
  float moveSpeed = 1;
  // The centre of the circle, in the world. (0, 0) means the place where the object is first enabled.
  Vec2 myPosition;
};
