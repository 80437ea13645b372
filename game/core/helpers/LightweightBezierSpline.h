#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec.h"

// A point on the curve, with an incoming and an outgoing handle. Set `position` before the outgoing handle: that call
// places both handles.
class LightweightBezierPoint {
 public:
  // What happens to the incoming handle when the outgoing one is set:
  //   Free: nothing.
  //   Aligned: it turns to the opposite side and keeps its length.
  //   Mirrored: it becomes the mirror image.
  enum class HandleMode { Free, Aligned, Mirrored };

  // The functions with "Local" return offsets from `position`. The other two return positions in the same space as
  // `position`.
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

// A cubic Bezier curve that needs no object in the scene. It shares its points with the caller: if a point is changed
// later, the curve changes too.
class LightweightBezierSpline {
 public:
  int Count() const { return int(endPoints.size()); }
  // Returns null and logs an error if there is no point at this index.
  BezierPointPtr Item(int index) const;
  void AddPoint(BezierPointPtr point) { endPoints.push_back(std::move(point)); }
  // Adds a new point whose incoming handle mirrors the outgoing one.
  void AddPoint(Vec3 position, Vec3 outgoingOffset);
  // Returns the point at `normalizedT`, from 0 at the start of the curve to 1 at its end. Each segment takes up the
  // same part of this range, whatever its length.
  Vec3 GetPoint(float normalizedT) const;

  bool loop = false;

 private:
  std::vector<BezierPointPtr> endPoints;
};
