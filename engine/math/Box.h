#pragma once

#include "engine/math/Vec.h"

// A rectangle that isn't rotated. `min` is its lower left corner, `max` its upper right one.
struct Box {
  Vec2 min;
  Vec2 max;

  static constexpr Box Around(Vec2 center, Vec2 size) { return {center - size / 2, center + size / 2}; }

  constexpr Vec2 Size() const { return max - min; }
  constexpr float Width() const { return max.x - min.x; }
  constexpr float Height() const { return max.y - min.y; }
  constexpr Vec2 Center() const { return (min + max) / 2; }
  constexpr bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
  constexpr bool operator==(const Box&) const = default;

  constexpr bool Contains(Vec2 point) const {
    return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y;
  }
  constexpr bool Overlaps(const Box& other) const { return !CutTo(other).IsEmpty(); }
  constexpr Box CutTo(const Box& other) const {
    return {{std::max(min.x, other.min.x), std::max(min.y, other.min.y)},
            {std::min(max.x, other.max.x), std::min(max.y, other.max.y)}};
  }
  constexpr Box Including(Vec2 point) const {
    return {{std::min(min.x, point.x), std::min(min.y, point.y)}, {std::max(max.x, point.x), std::max(max.y, point.y)}};
  }
  constexpr Box Grown(float margin) const { return {min - Vec2(margin, margin), max + Vec2(margin, margin)}; }
};

// Distances from the four edges of something, in the same order as in templates.
struct Margins {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;

  constexpr bool operator==(const Margins&) const = default;
};
