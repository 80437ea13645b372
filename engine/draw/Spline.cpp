/*
 * Converts each kind of path to cubic Bezier pieces once, so that evaluation needs only one
 * formula. Neighbouring pieces share an end point: `controls` holds one start point and then three
 * entries per piece. A table of summed distances between samples maps a distance to a share. Both
 * are rebuilt from the points on reading and aren't written.
 */
#include "engine/draw/Spline.h"

#include "engine/objects/Description.h"

namespace {

constexpr int kSamplesPerPiece = 24;

}  // namespace

Spline::Spline(std::vector<Vec3> points, Kind kind, bool closed)
    : points(std::move(points)), kind(kind), closed(closed) {
  // Must come before Measure, which samples the pieces through At.
  MakePieces();
  Measure();
}

void Spline::MakePieces() {
  const int count = int(points.size());
  if (count == 0) return;
  const auto point = [&](int i) { return points[closed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
  const auto add = [&](Vec3 out, Vec3 in, Vec3 end) { controls.insert(controls.end(), {out, in, end}); };
  const int last = closed ? count : count - 1;
  controls = {points.front()};

  if (kind == Kind::Bezier && count == 3 && !closed) {
    // Raises a quadratic curve to a cubic one of the same shape: each handle lies two thirds of
    // the way to the shared one.
    return add(Lerp(points[0], points[1], 2.0f / 3), Lerp(points[2], points[1], 2.0f / 3), points[2]);
  }
  for (int i = 0; i < last; i += kind == Kind::Bezier ? 3 : 1) {
    const Vec3 from = point(i);
    const Vec3 to = point(i + 1);
    switch (kind) {
      // A handle is a third of the slope (next - previous) / 2 away from its point. With points at
      // 0, 3 and 6, the handle after 3 is at 3 + 6 / 6 = 4.
      case Kind::CatmullRom: add(from + (to - point(i - 1)) / 6, to - (point(i + 2) - from) / 6, to); break;
      // If the list ends in the middle of a piece, the end point stands in for what is lacking.
      case Kind::Bezier: add(to, point(std::min(i + 2, last)), point(std::min(i + 3, last))); break;
      case Kind::Lines: add(Lerp(from, to, 1.0f / 3), Lerp(from, to, 2.0f / 3), to); break;
    }
  }
}

void Spline::Measure() {
  const int samples = PieceCount() * kSamplesPerPiece;
  distances = {0};
  Vec3 previous = At(0);
  for (int i = 1; i <= samples; ++i) {
    const Vec3 next = At(float(i) / float(samples));
    distances.push_back(distances.back() + Distance(std::exchange(previous, next), next));
  }
}

Vec3 Spline::At(float share) const {
  if (PieceCount() == 0) return controls.empty() ? Vec3() : controls.front();
  const float place = Clamp01(share) * float(PieceCount());
  // Share 1 would give a piece past the end. The limit makes it the last piece with t = 1.
  const int piece = std::min(int(place), PieceCount() - 1);
  const float t = place - float(piece);
  const float u = 1 - t;
  const Vec3* const c = &controls[size_t(piece) * 3];
  return c[0] * (u * u * u) + c[1] * (3 * u * u * t) + c[2] * (3 * u * t * t) + c[3] * (t * t * t);
}

// Uses the direction from one point to another close to it. The derivative doesn't work, because it is 0 where a Bezier
// handle lies on its point.
Vec3 Spline::DirectionAt(float share) const {
  const float reach = 0.005f / float(std::max(PieceCount(), 1));
  return (At(Clamp01(share) + reach) - At(Clamp01(share) - reach)).Normalized();
}

float Spline::ShareAtDistance(float distance) const {
  if (!(distance > 0)) return 0;
  if (distance >= Length()) return 1;
  // The checks above leave an entry on both sides. With distances 0, 2 and 6, distance 3 gives 1 +
  // 0.25 samples, which is share 0.625.
  const auto next = std::ranges::upper_bound(distances, distance);
  const float samples = float(next - distances.begin() - 1) + InverseLerp(*(next - 1), *next, distance);
  return samples / float(distances.size() - 1);
}

void Spline::Read(const Json::Node& node, Reading& reading) {
  ReadValue(points, node.IsObject() ? node["points"] : node, reading);
  ReadValue(kind, node["kind"], reading);
  ReadValue(closed, node["closed"], reading);
  *this = Spline(std::move(points), kind, closed);
}

Json::Node Spline::Write() const {
  Json::Node node = Json::Node::Object();
  node.Set("points", ValueForm<std::vector<Vec3>>::Write(points));
  node.Set("kind", EnumName(kind));
  node.Set("closed", closed);
  return node;
}
