#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "engine/math/Box.h"

// A convex polygon, such as a triangle or a quad, that can be cut to a box. Each corner has a value, for example a
// texture coordinate. Where a cut adds a corner, its value is interpolated.
template <class Value>
struct ConvexPolygon {
  static constexpr size_t kMaxCorners = 12;

  struct Corner {
    Vec2 place;
    Value value;
  };

  ConvexPolygon CutTo(const Box& box) const {
    return Cut(0, box.min.x, 1).Cut(0, box.max.x, -1).Cut(1, box.min.y, 1).Cut(1, box.max.y, -1);
  }

  // Returns the triangles that make up the polygon, as three indices of `corners` for each.
  std::span<const uint16_t> Triangles() const {
    static constexpr uint16_t kFan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5,  0, 5,  6,
                                        0, 6, 7, 0, 7, 8, 0, 8, 9, 0, 9, 10, 0, 10, 11};
    return std::span(kFan).first(count < 3 ? 0 : 3 * (count - 2));
  }

  float Area() const {
    float twice = 0;
    for (size_t i = 2; i < count; ++i) {
      const Vec2 one = corners[i - 1].place - corners[0].place;
      const Vec2 other = corners[i].place - corners[0].place;
      twice += one.x * other.y - one.y * other.x;
    }
    return std::abs(twice) / 2;
  }

  std::array<Corner, kMaxCorners> corners;
  size_t count = 0;

 private:
  void Add(Corner corner) {
    if (count < kMaxCorners) corners[count++] = corner;
  }

  // Returns the part in which `place[axis]` is above `limit` (if `side` is 1) or below it (if `side` is -1).
  ConvexPolygon Cut(int axis, float limit, float side) const {
    ConvexPolygon rest;
    for (size_t i = 0; i < count; ++i) {
      const Corner& from = corners[i];
      const Corner& to = corners[(i + 1) % count];
      const float fromInside = (from.place[axis] - limit) * side;
      const float toInside = (to.place[axis] - limit) * side;
      if (fromInside >= 0) rest.Add(from);
      if ((fromInside >= 0) == (toInside >= 0)) continue;
      const float share = fromInside / (fromInside - toInside);
      Corner crossing{Lerp(from.place, to.place, share), Lerp(from.value, to.value, share)};
      crossing.place[axis] = limit;
      rest.Add(crossing);
    }
    return rest;
  }
};
