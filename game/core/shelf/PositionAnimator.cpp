/*
 * Moves an object along a curve that is read at the game's time. OnCreated must run first, because
 * it stores the position from which OnUpdate calculates each new one. So the offsets don't add up,
 * but a move by other code is overwritten at the next update.
 */
#include "game/core/shelf/PositionAnimator.h"

#include "engine/objects/GameObject.h"
#include "game/core/shelf/PulseCurve.h"

REGISTER(PositionAnimator);

namespace {

constexpr float kLowestBob = 0.5f;

}  // namespace

void PositionAnimator::Describe(Description<PositionAnimator>& type) {
  type.Field("AnimationCurve", &PositionAnimator::AnimationCurve)
      .Field("Amount", &PositionAnimator::Amount)
      .Field("AnimateX", &PositionAnimator::AnimateX)
      .Field("AnimateY", &PositionAnimator::AnimateY)
      .Field("AnimateZ", &PositionAnimator::AnimateZ);
}

void PositionAnimator::OnCreated() {
  if (AnimationCurve.IsEmpty()) AnimationCurve = PulseCurve::From(kLowestBob);
  originalLocalPosition = Object().LocalPosition();
}

void PositionAnimator::OnUpdate() {
  // A switched-on axis becomes 1 and the others 0. With only y on, an amount of 10 and a curve
  // value of 0.5, the object is 5 units above its first position.
  const Vec3 axes(AnimateX, AnimateY, AnimateZ);
  Object().SetLocalPosition(originalLocalPosition + axes * (Amount * PulseCurve::ShareNow(AnimationCurve)));
}
