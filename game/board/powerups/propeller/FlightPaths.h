#pragma once

#include "engine/draw/Spline.h"
#include "engine/objects/Component.h"

// The paths of a propeller or boomerang, one for each of eight directions. Every path starts at 0, 0.
class FlightPaths final : public Component {
 public:
  static void Describe(Description<FlightPaths>& type);
  // Returns the path in world coordinates from `start` to `landing`. Only its last point and that point's handle are
  // moved to the landing place; the rest keeps its shape.
  static Spline Aim(const Spline& way, Vec3 start, Vec3 landing);

  // Returns the path to a target that is this many columns and rows away.
  const Spline& GetSpline(int diffCol, int diffRow) const;

  Spline topLeftSpline;
  Spline topRightSpline;
  Spline bottomLeftSpline;
  Spline bottomRightSpline;
  Spline topSpline;
  Spline rightSpline;
  Spline bottomSpline;
  Spline leftSpline;
};
