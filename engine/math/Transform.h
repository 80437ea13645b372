#pragma once

#include "engine/math/Box.h"
#include "engine/math/Vec.h"

// Converts local coordinates to those of the parent. `x`, `y` and `z` are the local axes in the parent's coordinates,
// and `origin` is the local point (0, 0, 0).
struct Transform {
  Vec3 x{1, 0, 0};
  Vec3 y{0, 1, 0};
  Vec3 z{0, 0, 1};
  Vec3 origin;

  // The result first scales, then turns about z, x and y in this order, and then moves by `position`.
  static Transform Of(Vec3 position, Vec3 angles, Vec3 scale);

  constexpr Vec3 Direction(Vec3 local) const { return x * local.x + y * local.y + z * local.z; }
  constexpr Vec3 Point(Vec3 local) const { return Direction(local) + origin; }
  // Like Point, but without z, as an orthographic camera sees the point.
  constexpr Vec2 Flat(Vec2 local) const {
    return {x.x * local.x + y.x * local.y + origin.x, x.y * local.x + y.y * local.y + origin.y};
  }
  // Returns the smallest box without rotation that contains all of `local` after the conversion.
  Box Bounds(const Box& local) const;

  // The result applies `inner` first, and then this transform.
  constexpr Transform operator*(const Transform& inner) const {
    return {Direction(inner.x), Direction(inner.y), Direction(inner.z), Point(inner.origin)};
  }
  // Returns the transform that converts back. An axis with the scale 0 can't be converted back; its coordinate becomes
  // 0.
  Transform Inverse() const;
};
