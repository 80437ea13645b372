/*
 * Each update adds the elapsed share of `duration` to `t` and places the object on a quadratic
 * curve that bends towards the control object's current position.
 */
#include "game/board/shelf/ArcMovement.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(ArcMovement);

void ArcMovement::Describe(Description<ArcMovement>& type) {
  type.Field("controlPoint", &ArcMovement::controlPoint)
      .Field("endPoint", &ArcMovement::endPoint)
      .Field("duration", &ArcMovement::duration)
      .Field("t", &ArcMovement::t)
      .Field("isMoving", &ArcMovement::isMoving)
      .Field("repeatCount", &ArcMovement::repeatCount)
      .Field("currentRepeat", &ArcMovement::currentRepeat);
}

Vec3 ArcMovement::CalculateQuadraticBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
  // Halfway, at t = 0.5, the result is a quarter of `p0`, half of `p1` and a quarter of `p2`, so
  // the curve doesn't reach `p1`.
  return Lerp(Lerp(p0, p1, t), Lerp(p1, p2, t), t);
}

void ArcMovement::OnEnabled() { startPoint = Object().Position(); }

void ArcMovement::OnUpdate() {
  if (!isMoving) return;
  t = Clamp01(t + Clock::Delta() / duration);
  Object().SetPosition(CalculateQuadraticBezierPoint(t, startPoint, controlPoint->Position(), endPoint));
  if (t < 1) return;
  t = 0;
  // With `repeatCount` 3, the third arrival makes the count 3, and 3 < 3 ends the movement at
  // `endPoint`.
  isMoving = ++currentRepeat < repeatCount;
}
