#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec.h"

// An end point with its two handles. Set `position` first: the handles are placed when the outgoing one is set.
class LightweightBezierPoint {
 public:
  // What the incoming handle does when the outgoing one is set: nothing, turn opposite to it, or mirror it.
  enum class HandleMode { Free, Aligned, Mirrored };

  // Local positions are offsets from `position`, the others lie in the spline's space.
  Vec3 precedingControlPointLocalPosition() const { return precedingOffset; }
  Vec3 precedingControlPointPosition() const { return preceding; }
  Vec3 followingControlPointLocalPosition() const { return followingOffset; }
  Vec3 followingControlPointPosition() const { return following; }
  void SetFollowingControlPointLocalPosition(Vec3 offset);

  Vec3 position;
  HandleMode handleMode = HandleMode::Mirrored;

 private:
  Vec3 precedingOffset{-1, 0, 0};
  Vec3 preceding;
  Vec3 followingOffset{1, 0, 0};
  Vec3 following;
};
using BezierPointPtr = std::shared_ptr<LightweightBezierPoint>;

// A cubic Bezier spline without an object. It shares its points, so later changes to them show in the curve.
class LightweightBezierSpline {
 public:
  int Count() const { return int(endPoints.size()); }
  // None, with an error in the log, for an index outside.
  BezierPointPtr Item(int index) const;
  void AddPoint(BezierPointPtr point) { endPoints.push_back(std::move(point)); }
  // A new mirrored point.
  void AddPoint(Vec3 position, Vec3 outgoingOffset);
  // From 0 to 1. Every segment gets the same share, whatever its length.
  Vec3 GetPoint(float normalizedT) const;

  bool loop = false;

 private:
  std::vector<BezierPointPtr> endPoints;
};
