#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Enum.h"

class Reading;
namespace Json {
class Node;
}

// A smooth path through points. In content it is a list of points, which makes a CatmullRom, or
// { "points": [..], "kind": "bezier", "closed": true }.
class Spline {
 public:
  // How the path is made from the points:
  //
  //   CatmullRom    goes smoothly through every point
  //   Bezier        the list is point, handle, handle, point, handle, handle, point ...
  //                 A list of only three points is start, handle, end.
  //   Lines         goes straight from point to point
  NAMED_ENUM_IN_CLASS(Kind, CatmullRom, Bezier, Lines);

  // An empty spline stays at the origin.
  Spline() = default;
  // If `closed` is true, the path leads back to its first point.
  explicit Spline(std::vector<Vec3> points, Kind kind = Kind::CatmullRom, bool closed = false);
  static Spline CatmullRom(std::vector<Vec3> points) { return Spline(std::move(points)); }
  static Spline Bezier(std::vector<Vec3> points) { return Spline(std::move(points), Kind::Bezier); }
  static Spline Lines(std::vector<Vec3> points) { return Spline(std::move(points), Kind::Lines); }

  // Returns the point at `share`, from 0 (start) to 1 (end). Each piece between two points counts the same, however
  // long it is. For an even speed, use AtDistance.
  Vec3 At(float share) const;
  // Returns the direction of the path, with length 1.
  Vec3 DirectionAt(float share) const;

  // These two take a distance from the start, so that movement has an even speed. Distances beyond the end count as the
  // end.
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
  // The path as cubic Bezier pieces, whatever its kind. `distances` has the distance from the start at evenly spaced
  // shares of the path.
  std::vector<Vec3> controls;
  std::vector<float> distances;
};
