#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Moves its object along an arc to `endPoint`, from the place where it was enabled. Does so `repeatCount` times in
// total.
class ArcMovement final : public Component {
 public:
  static void Describe(Description<ArcMovement>& type);
  static Vec3 CalculateQuadraticBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);

  void OnEnabled() override;
  void OnUpdate() override;

  Vec3 startPoint;
  Ref<GameObject> controlPoint;
  Vec3 endPoint;
  float duration = 5;
  float t = 0;
  bool isMoving = true;
  int repeatCount = 3;
  int currentRepeat = 0;
};
