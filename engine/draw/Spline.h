#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Enum.h"

class Reading;
namespace Json {
class Node;
}

// A smooth way through points. In content it is a list of points (Catmull-Rom), or
// { "points": [..], "kind": "bezier", "closed": true }.
class Spline {
 public:
  // CatmullRom goes through every point, Lines goes straight. Bezier: point, handle, handle, point, handle, handle,
  // point ...; three points alone are start, one handle and end.
  NAMED_ENUM_IN_CLASS(Kind, CatmullRom, Bezier, Lines);

  // An empty spline stays at the origin.
  Spline() = default;
  // A closed one leads back to its first point.
  explicit Spline(std::vector<Vec3> points, Kind kind = Kind::CatmullRom, bool closed = false);
  static Spline CatmullRom(std::vector<Vec3> points) { return Spline(std::move(points)); }
  static Spline Bezier(std::vector<Vec3> points) { return Spline(std::move(points), Kind::Bezier); }
  static Spline Lines(std::vector<Vec3> points) { return Spline(std::move(points), Kind::Lines); }

  // By share from 0 to 1, clamped: each piece takes the same share, however long it is.
  Vec3 At(float share) const;
  // Of length 1.
  Vec3 DirectionAt(float share) const;

  // By distance from the start, clamped: for an even speed.
  Vec3 AtDistance(float distance) const { return At(ShareAtDistance(distance)); }
  float ShareAtDistance(float distance) const;
  float Length() const { return distances.empty() ? 0 : distances.back(); }

  const std::vector<Vec3>& Points() const { return points; }
  bool IsEmpty() const { return points.empty(); }

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

 private:
  void MakePieces();
  void Measure();
  int PieceCount() const { return int(controls.size()) / 3; }

  std::vector<Vec3> points;
  Kind kind = Kind::CatmullRom;
  bool closed = false;
  // Every kind as cubic Bezier pieces, and the distance at even shares of them.
  std::vector<Vec3> controls;
  std::vector<float> distances;
};
