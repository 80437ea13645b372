/*
 * Evaluates a chain of cubic Bezier segments, each running between two neighbouring points and
 * shaped by the handles that face each other. A point stores its handles both as offsets and as
 * positions, and setting the outgoing handle updates both forms.
 */
#include "game/core/helpers/LightweightBezierSpline.h"

#include "engine/objects/Log.h"

namespace {

constexpr float kShortestDirection = 0.00001f;

}  // namespace

void LightweightBezierPoint::SetFollowingControlPointLocalPosition(Vec3 offset) {
  followingOffset = offset;
  following = position + offset;
  if (handleMode == HandleMode::Free) return;
  // A nearly zero offset has no usable direction, so it counts as zero instead of being
  // normalized.
  const Vec3 direction = offset.Length() > kShortestDirection ? offset.Normalized() : Vec3();
  precedingOffset = handleMode == HandleMode::Mirrored ? -offset : -direction * precedingOffset.Length();
  preceding = position + precedingOffset;
}

BezierPointPtr LightweightBezierSpline::Item(int index) const {
  if (index >= 0 && index < Count()) return endPoints[index];
  Log::Error("Bezier index ", index, " is out of range: ", Count());
  return nullptr;
}

void LightweightBezierSpline::AddPoint(Vec3 position, Vec3 outgoingOffset) {
  auto point = std::make_shared<LightweightBezierPoint>();
  point->position = position;
  point->SetFollowingControlPointLocalPosition(outgoingOffset);
  AddPoint(std::move(point));
}

Vec3 LightweightBezierSpline::GetPoint(float normalizedT) const {
  if (endPoints.empty()) return {};
  // Written as a negation so that NaN also gives the first point.
  if (!(normalizedT > 0) || Count() == 1) return endPoints.front()->position;
  if (normalizedT >= 1) return (loop ? endPoints.front() : endPoints.back())->position;
  // The whole part is the segment and the fraction the place on it. Four open points have three
  // segments, so 0.5 gives 1.5: halfway between points 1 and 2. In a loop, the modulo below joins
  // the last point to the first.
  const float along = float(loop ? Count() : Count() - 1) * normalizedT;
  const int index = int(along);
  const LightweightBezierPoint& from = *endPoints[index % Count()];
  const LightweightBezierPoint& to = *endPoints[(index + 1) % Count()];
  const float s = along - float(index);
  const float rest = 1 - s;
  return from.position * (rest * rest * rest) + from.followingControlPointPosition() * (3 * rest * rest * s) +
         to.precedingControlPointPosition() * (3 * rest * s * s) + to.position * (s * s * s);
}
