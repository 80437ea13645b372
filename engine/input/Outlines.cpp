/*
 * Tests whether a point lies in a polygon and measures the gap between two polygons, without any
 * state. Gap first looks for one outline inside the other, then compares each edge of one with
 * each edge of the other.
 */
#include "engine/input/Outlines.h"

#include <limits>

namespace {

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

float DistanceToEdge(Vec2 point, Vec2 from, Vec2 to) {
  const Vec2 edge = to - from;
  // An outline of a single point has an edge of length zero, which would divide by zero here.
  const float share = edge == Vec2() ? 0 : Clamp01((point - from).Dot(edge) / edge.Dot(edge));
  return (from + edge * share - point).Length();
}

bool Separates(Vec2 from, Vec2 to, Vec2 a, Vec2 b) {
  return Cross(to - from, a - from) * Cross(to - from, b - from) < 0;
}

}  // namespace

bool Outlines::Contains(std::span<const Vec2> polygon, Vec2 point) {
  bool inside = false;
  for (size_t i = 0; i < polygon.size(); ++i) {
    const Vec2 from = polygon[i];
    const Vec2 to = polygon[(i + 1) % polygon.size()];
    // Only edges with exactly one end above the point count. This skips level edges, which would
    // divide by zero below, and counts a corner between two edges correctly.
    if ((from.y > point.y) == (to.y > point.y)) continue;
    if (point.x < Lerp(from.x, to.x, (point.y - from.y) / (to.y - from.y))) inside = !inside;
  }
  return inside;
}

float Outlines::Gap(std::span<const Vec2> a, std::span<const Vec2> b) {
  float gap = std::numeric_limits<float>::infinity();
  if (a.empty() || b.empty()) return gap;
  // One corner of each is enough: if the edges don't cross, an outline is wholly inside or wholly
  // outside.
  if (Contains(a, b[0]) || Contains(b, a[0])) return 0;
  for (size_t i = 0; i < a.size(); ++i) {
    const Vec2 nextA = a[(i + 1) % a.size()];
    for (size_t j = 0; j < b.size(); ++j) {
      const Vec2 nextB = b[(j + 1) % b.size()];
      if (Separates(a[i], nextA, b[j], nextB) && Separates(b[j], nextB, a[i], nextA)) return 0;
      gap = std::min({gap, DistanceToEdge(a[i], b[j], nextB), DistanceToEdge(b[j], a[i], nextA)});
    }
  }
  return gap;
}
