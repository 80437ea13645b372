#pragma once

#include "engine/math/Box.h"
#include "engine/math/Vec.h"

// Maps a local space into its parent's: where the three axes and the origin come to lie.
struct Transform {
  Vec3 x{1, 0, 0};
  Vec3 y{0, 1, 0};
  Vec3 z{0, 0, 1};
  Vec3 origin;

  // Scales, turns about z, then x, then y, and moves.
  static Transform Of(Vec3 position, Vec3 angles, Vec3 scale);

  constexpr Vec3 Direction(Vec3 local) const { return x * local.x + y * local.y + z * local.z; }
  constexpr Vec3 Point(Vec3 local) const { return Direction(local) + origin; }
  // The point as an orthographic camera sees it.
  constexpr Vec2 Flat(Vec2 local) const {
    return {x.x * local.x + y.x * local.y + origin.x, x.y * local.x + y.y * local.y + origin.y};
  }
  // The smallest upright box around a mapped one.
  Box Bounds(const Box& local) const;

  // First `inner`, then this.
  constexpr Transform operator*(const Transform& inner) const {
    return {Direction(inner.x), Direction(inner.y), Direction(inner.z), Point(inner.origin)};
  }
  // An axis that is scaled to nothing maps back to 0.
  Transform Inverse() const;
};
